// Places, surfaces and what they are made of. Lengths are metres: x to the right, y away from who looks, z
// up.
#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <string>
#include <vector>

using std::array, std::clamp, std::max, std::min, std::string, std::vector;

struct V {
  double x = 0, y = 0, z = 0;
};
inline V operator+(V a, V b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline V operator-(V a, V b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
inline V operator*(V a, double s) { return {a.x * s, a.y * s, a.z * s}; }
inline double dot(V a, V b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline V cross(V a, V b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline double len(V a) { return std::sqrt(dot(a, a)); }
inline V unit(V a) {
  double l = len(a);
  return l < 1e-12 ? V{0, 0, 1} : a * (1 / l);
}
inline double mix(double a, double b, double t) { return a + (b - a) * t; }
inline V mix(V a, V b, double t) { return a + (b - a) * t; }
/** From 0 at `a` to 1 at `b`, gently. */
inline double rise(double a, double b, double v) {
  double t = clamp((v - a) / (b - a), 0.0, 1.0);
  return t * t * (3 - 2 * t);
}

/** Smooth chance between -1 and 1 for a place. */
inline double noise(double x, double y, int seed = 0) {
  auto at = [&](int i, int j) {
    unsigned h = i * 374761393u + j * 668265263u + seed * 2246822519u;
    h = (h ^ (h >> 13)) * 1274126177u;
    return ((h ^ (h >> 16)) & 0xffff) / 32767.5 - 1;
  };
  int i = std::floor(x), j = std::floor(y);
  double u = x - i, v = y - j;
  u = u * u * (3 - 2 * u), v = v * v * (3 - 2 * v);
  return mix(mix(at(i, j), at(i + 1, j), u), mix(at(i, j + 1), at(i + 1, j + 1), u), v);
}

enum class Part { cloth, second, third, skin };
enum class Weave { plain, cotton, knit, rib, wool, jersey, serge, silk };

struct Stuff {
  Part part = Part::cloth;
  Weave weave = Weave::plain;
  /** How much it shines: 0 for wool, 1 for oilcloth. */
  double gloss = 0;
  /** Makes it lighter or darker than the cloth around it. */
  double tone = 1;
};

struct Surface {
  vector<V> at;
  vector<array<int, 4>> quads;
  /** Where each place lies in its cloth: across, along, and its distance from the nearest seam. */
  vector<V> woven;
  /** Where a print on the cloth lies, as one sees it from the front. */
  vector<V> flat;
  Stuff stuff;
  /** What isn't seen still throws its shadow. */
  bool isSeen = true;

  int add(V place, V where = {0, 0, 1}) {
    at.push_back(place);
    woven.push_back(where);
    return at.size() - 1;
  }
};

inline vector<V> normalsOf(const Surface& s) {
  vector<V> normals(s.at.size());
  for (auto& q : s.quads) {
    V n = cross(s.at[q[2]] - s.at[q[0]], s.at[q[3]] - s.at[q[1]]);
    for (int i : q) normals[i] = normals[i] + n;
  }
  for (V& n : normals) n = unit(n);
  return normals;
}

/** Divides each face into four and rounds what lies between them. */
inline Surface refine(const Surface& s) {
  Surface r;
  r.stuff = s.stuff, r.isSeen = s.isSeen;
  int count = s.at.size();
  vector<V> faces(s.quads.size());
  std::map<std::pair<int, int>, array<int, 3>> edges;
  vector<V> faceSum(count), edgeSum(count), rim(count);
  vector<int> faceCount(count), edgeCount(count), rimCount(count);
  for (size_t f = 0; f < s.quads.size(); f++) {
    auto& q = s.quads[f];
    faces[f] = (s.at[q[0]] + s.at[q[1]] + s.at[q[2]] + s.at[q[3]]) * 0.25;
    for (int i = 0; i < 4; i++) {
      int a = q[i], b = q[(i + 1) % 4];
      auto [e, isNew] = edges.try_emplace({min(a, b), max(a, b)}, array<int, 3>{(int)f, -1, 0});
      if (!isNew) e->second[1] = f;
      faceSum[a] = faceSum[a] + faces[f], faceCount[a]++;
    }
  }
  for (auto& [e, f] : edges)
    for (auto [a, b] : {std::pair{e.first, e.second}, {e.second, e.first}}) {
      edgeSum[a] = edgeSum[a] + (s.at[a] + s.at[b]) * 0.5, edgeCount[a]++;
      if (f[1] < 0) rim[a] = rim[a] + s.at[b], rimCount[a]++;
    }
  auto between = [&](const vector<V>& list, std::initializer_list<int> places) {
    V sum;
    for (int i : places) sum = sum + list[i];
    return sum * (1.0 / places.size());
  };
  bool hasFlat = !s.flat.empty();
  for (int i = 0; i < count; i++) {
    double n = faceCount[i];
    V to = s.at[i];
    if (rimCount[i])
      to = rimCount[i] == 2 ? s.at[i] * 0.75 + rim[i] * 0.125 : s.at[i];
    else if (n)
      to = (faceSum[i] * (1 / n) + edgeSum[i] * (2.0 / edgeCount[i]) + s.at[i] * (n - 3)) * (1 / n);
    r.add(to, s.woven[i]);
    if (hasFlat) r.flat.push_back(s.flat[i]);
  }
  int firstFace = r.at.size();
  for (size_t f = 0; f < s.quads.size(); f++) {
    auto& q = s.quads[f];
    r.add(faces[f], between(s.woven, {q[0], q[1], q[2], q[3]}));
    if (hasFlat) r.flat.push_back(between(s.flat, {q[0], q[1], q[2], q[3]}));
  }
  for (auto& [e, f] : edges) {
    V middle = (s.at[e.first] + s.at[e.second]) * 0.5;
    f[2] = r.add(f[1] < 0 ? middle : middle * 0.5 + (faces[f[0]] + faces[f[1]]) * 0.25,
                 between(s.woven, {e.first, e.second}));
    if (hasFlat) r.flat.push_back(between(s.flat, {e.first, e.second}));
  }
  auto edge = [&](int a, int b) { return edges[{min(a, b), max(a, b)}][2]; };
  for (size_t f = 0; f < s.quads.size(); f++) {
    auto& q = s.quads[f];
    for (int i = 0; i < 4; i++)
      r.quads.push_back({q[i], edge(q[i], q[(i + 1) % 4]), firstFace + (int)f, edge(q[(i + 3) % 4], q[i])});
  }
  return r;
}

/** Takes the net's own unevenness out of a surface. Its rim stays. */
inline void soften(Surface& s, int times, double by = 0.5) {
  vector<vector<int>> near(s.at.size());
  std::map<std::pair<int, int>, int> uses;
  for (auto& q : s.quads)
    for (int i = 0; i < 4; i++) uses[{min(q[i], q[(i + 1) % 4]), max(q[i], q[(i + 1) % 4])}]++;
  vector<char> isRim(s.at.size());
  for (auto& [e, n] : uses) {
    near[e.first].push_back(e.second), near[e.second].push_back(e.first);
    if (n == 1) isRim[e.first] = isRim[e.second] = 1;
  }
  for (int t = 0; t < times; t++) {
    auto old = s.at;
    for (size_t i = 0; i < near.size(); i++) {
      if (isRim[i] || near[i].empty()) continue;
      V sum;
      for (int j : near[i]) sum = sum + old[j];
      s.at[i] = mix(old[i], sum * (1.0 / near[i].size()), by);
    }
  }
}
