// Dresses the mannequin: draped cloth gets its threads, its seams and its print.
#pragma once
#include "drape.h"
#include "pieces.h"

/** Gives draped cloth its threads and its print, and rounds it. */
inline Surface finish(const Draped& d, const Cut& cut, Stuff stuff) {
  Body body(cut.isFemale, HANGING);
  Surface s;
  s.stuff = stuff;
  // Sleeves are cloths of their own.
  std::map<std::pair<int, int>, int> ids;
  for (size_t k = 0; k < d.net.quads.size(); k++) {
    auto q = d.net.quads[k];
    V middle = d.rest[q[0]];
    int part = !d.isSleeve[k] ? 0 : middle.x > 0 ? 1 : -1;
    for (int& i : q) {
      auto [id, isNew] = ids.try_emplace({i, part}, s.at.size());
      if (isNew) {
        V r = d.rest[i], woven, flat;
        double away = std::fabs(inSleeve(body, cut, r));
        // Short sleeves are turned in at their ends. What lies beyond a seam is negative.
        auto [along, across] = onArm(body, cut.raised, r);
        if (part && cut.sleeve < 0.4) away = min(away, cut.sleeve - 0.020 - along + 0.3 * across);
        if (!part && cut.waist > 0) away = min(away, r.z - cut.waist);
        if (part) {
          woven = {std::atan2(across, body.shoulder.y - r.y) * 0.062, -along, away};
          flat = {part * (body.shoulder.x + across), 0, body.shoulder.z - along};
        } else {
          // Below the chest it goes around, on the shoulders it lies.
          double around = std::atan2(r.x / 0.17, max(0.0, -r.y / 0.12) + 0.05) * 0.17;
          woven = {mix(around, r.x, rise(1.24, 1.36, r.z)),
                   r.z + 0.7 * max(0.0, r.y + 0.07) * rise(1.34, 1.42, r.z), away};
          flat = {r.x, 0, r.z};
        }
        s.add(d.net.at[i], woven);
        s.flat.push_back(flat);
      }
      i = id->second;
    }
    s.quads.push_back(q);
  }
  // A print hangs straight on the whole: only folds move it.
  vector<V> moved;
  for (size_t i = 0; i < s.at.size(); i++) moved.push_back(s.at[i] - s.flat[i]);
  vector<vector<int>> near(s.at.size());
  for (auto& q : s.quads)
    for (int i = 0; i < 4; i++) near[q[i]].push_back(q[(i + 1) % 4]), near[q[i]].push_back(q[(i + 3) % 4]);
  for (int pass = 0; pass < 80; pass++) {
    auto old = moved;
    for (size_t i = 0; i < near.size(); i++) {
      V sum = old[i];
      for (int other : near[i]) sum = sum + old[other];
      moved[i] = sum * (1.0 / (near[i].size() + 1));
    }
  }
  for (size_t i = 0; i < s.at.size(); i++) s.flat[i] = s.flat[i] + moved[i];
  soften(s, 4, 0.5);
  return refine(s);
}

/** What shows of the mannequin: below long sleeves only its neck. */
inline Surface figure(const Body& body, bool hasArms) {
  // Two muscles go down from behind the ears to the pit of the throat.
  auto bare = [&](V p) {
    double d = body(p);
    for (int side : {-1, 1})
      d = join(d, cone(p, {side * 0.050, 0.020, 1.60}, {side * 0.013, -0.043, 1.425}, 0.014, 0.008), 0.018);
    return d;
  };
  Net net = skin(bare, 0.005, {-0.5, -0.25, 0.70}, {0.5, 0.25, 1.66});
  Surface s;
  s.stuff.part = Part::skin;
  for (V p : net.at) s.add(p);
  for (auto& q : net.quads)
    if (hasArms || net.at[q[0]].z > 1.34) s.quads.push_back(q);
  soften(s, 4);
  return s;
}
/** The head throws its shadow on collars. */
inline Surface head() {
  Surface s;
  s.isSeen = false;
  const int u = 32, v = 20;
  for (int j = 0; j <= v; j++)
    for (int i = 0; i < u; i++) {
      double a = M_PI * j / v, b = 2 * M_PI * i / u;
      s.add({0.075 * std::sin(a) * std::cos(b), -0.025 + 0.098 * std::sin(a) * std::sin(b),
             1.665 + 0.118 * std::cos(a)});
      if (j) s.quads.push_back({(j - 1) * u + i, (j - 1) * u + (i + 1) % u, j * u + (i + 1) % u, j * u + i});
    }
  return s;
}

/** What was draped is kept in this folder, until its cut or the mannequin changes. */
inline string folder;

inline Draped drapeOnce(const Cut& cut) {
  vector<double> signs = {(double)cut.isFemale,
                          cut.raised,
                          cut.sleeve,
                          cut.hem,
                          cut.ease,
                          cut.armEase,
                          cut.flare,
                          cut.waist,
                          cut.base,
                          cut.pad,
                          cut.armhole,
                          cut.slack,
                          cut.longer,
                          cut.bend,
                          cut.fine,
                          cut.firm,
                          cut.below,
                          HANGING.left,
                          HANGING.right};
  Body body(cut.isFemale, HANGING);
  for (int i = 0; i < 500; i++) {
    V p = {noise(i, 0.5), 0.3 * noise(i, 1.5), 1.2 + 0.4 * noise(i, 2.5)};
    signs.push_back(cut.neck(i * 0.0125)), signs.push_back(cut.open(p)), signs.push_back(body(p));
  }
  size_t sign = 0;
  for (double value : signs) sign = sign * 1099511628211u ^ std::hash<double>()(value);
  string file = folder + "/" + std::to_string(sign) + ".draped";
  Draped d;
  int n[2] = {};
  auto each = [&](auto&& use) {
    d.net.at.resize(n[0]), d.rest.resize(n[0]), d.net.quads.resize(n[1]), d.isSleeve.resize(n[1]);
    return use(d.net.at.data(), sizeof(V) * n[0]) && use(d.rest.data(), sizeof(V) * n[0]) &&
           use(d.net.quads.data(), 16 * n[1]) && use(d.isSleeve.data(), n[1]);
  };
  if (FILE* in = fopen(file.c_str(), "rb")) {
    bool isWhole = fread(n, sizeof n, 1, in) == 1 &&
                   each([&](void* data, size_t size) { return fread(data, 1, size, in) == size; });
    fclose(in);
    if (isWhole) return d;
  }
  d = Draping(cut).drape();
  n[0] = d.net.at.size(), n[1] = d.net.quads.size();
  if (FILE* out = fopen(file.c_str(), "wb")) {
    fwrite(n, sizeof n, 1, out);
    each([&](void* data, size_t size) { return fwrite(data, 1, size, out) == size; });
    fclose(out);
  }
  return d;
}

/** A garment on its mannequin, and all that is sewn onto it. What is laid on its front lies on what came
 * before. */
struct Sewn {
  Body body;
  Yoke yoke;
  vector<Surface> all;
  Front front;
  Sewn(const Cut& cut, Stuff stuff)
      : body(cut.isFemale, HANGING),
        yoke(body, cut.base),
        all{finish(drapeOnce(cut), cut, stuff), figure(body, cut.sleeve < 0.4), head()},
        front(all) {}
  void add(const Surface& s) { all.push_back(s); }
  /** A soft fold along a line on its front, where cloth is drawn from an arm. It runs out at both ends. */
  void fold(const Line& line, double high, double wide) {
    for (V& p : all[0].at) {
      if (p.y > -0.01) continue;
      auto [x, z] = nearestOn(line, p.x, p.z, false);
      double away = std::hypot(p.x - x, p.z - z) / wide;
      if (away > 3) continue;
      double start = std::hypot(x - line[0][0], z - line[0][1]),
             end = std::hypot(x - line.back()[0], z - line.back()[1]);
      p.y -= high * std::exp(-away * away / 1.5) * std::cos(1.6 * away) * 4 * start * end /
             ((start + end) * (start + end));
    }
    front = Front(all);
  }
  void lay(const Line& outline, Stuff stuff, const Laid& how = {}) { add(::lay(front, outline, stuff, how)); }
  void cord(const Line& line, double thick, Stuff stuff) {
    add(::cord(onFront(front, line, thick * 0.7), thick, stuff));
  }
};
/** How far to the side a way of the yoke leads: 0 to the front, pi to the back. */
inline double sideOf(double turn) { return std::fabs(std::remainder(turn, 2 * M_PI)); }
inline Line box(double left, double low, double right, double top) {
  return {{left, low}, {right, low}, {right, top}, {left, top}};
}
