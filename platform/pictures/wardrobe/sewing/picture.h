// Takes the picture of a garment: its light and shade, its parts, and where its cloth lay before it fell.
#pragma once
#include <cstdio>
#include <limits>
#include <numeric>
#include "geometry.h"

struct F {
  float x = 0, y = 0, z = 0;
};
inline F operator+(F a, F b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline F operator-(F a, F b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
inline F operator*(F a, float s) { return {a.x * s, a.y * s, a.z * s}; }
inline float dot(F a, F b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline F cross(F a, F b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline F unit(F a) { return a * (1 / std::sqrt(max(dot(a, a), 1e-20f))); }
inline F toF(V v) { return {(float)v.x, (float)v.y, (float)v.z}; }

/** How high a cloth's threads stand at a place of it. */
inline double threads(Weave weave, double u, double v) {
  auto part = [](double a) { return a - std::floor(a); };
  switch (weave) {
    case Weave::knit: {
      // Each stitch is a V of two strands.
      double wide = 0.0052, high = 0.0044, column = part(u / wide), leg = std::fabs(2 * column - 1);
      double strand = 2 * part(v / high - leg * 0.75) - 1, across = std::fabs(2 * part(2 * column) - 1);
      return 0.0009 * std::sqrt(max(0.0, 1 - strand * strand)) * (1 - 0.75 * across * across * across) +
             0.0003 * noise(u * 90, v * 90, 3);
    }
    case Weave::rib: {
      double column = 2 * part(u / 0.0058) - 1, strand = 2 * part(v / 0.0040) - 1;
      return 0.0016 * std::sqrt(max(0.0, 1 - column * column)) +
             0.00022 * std::sqrt(max(0.0, 1 - strand * strand));
    }
    case Weave::wool:
      return 0.00022 * noise(u * 520, v * 430, 1) + 0.00028 * noise(u * 210, v * 260, 2) +
             0.0003 * noise(u * 45, v * 40, 4);
    case Weave::cotton: {
      // Ironed, but worn for an hour.
      double bent = noise(u * 24 + 1.5 * noise(v * 9, u * 9, 7), v * 15, 5), fine = noise(u * 75, v * 50, 6);
      return 0.0009 * (1 - std::sqrt(bent * bent + 0.03)) + 0.00012 * fine;
    }
    case Weave::jersey:
      return 0.0005 * noise(u * 22, v * 15, 8) + 0.00006 * noise(u * 700, v * 300, 9);
    case Weave::serge:
      return 0.00035 * noise(u * 30, v * 20, 10) + 0.00007 * noise((u + v) * 600, (u - v) * 160, 11);
    case Weave::silk:
      return 0.0007 * noise(u * 24, v * 15, 12);
    default:
      return 0;
  }
}
/** Sewn together, two pieces leave a groove and pull the cloth beside it a little. */
inline double seam(double away, double along) {
  double groove = -0.0011 * std::exp(-away * away / 2.2e-6);
  double pulled = 0.0004 * std::exp(-std::fabs(away) / 0.010) * noise(along * 50, 0.5, 21);
  return groove + pulled;
}

class Camera {
 public:
  static constexpr int WIDTH = 900, HEIGHT = 1000, PLANES = 7;
  static constexpr double LEFT = -0.36, TOP = 1.60, PIXEL = 0.0008;
  /** The light on a chest, and how much lighter anything gets. */
  static constexpr float USUAL = 0.44f, SHOULDER = 0.32f;

  /** Whoever wears it looks to the left of the picture by `turn`, in radians. */
  explicit Camera(const vector<Surface>& surfaces, double turn = 0) {
    double along = std::cos(turn), aside = std::sin(turn);
    auto turned = [&](V v) { return V{v.x * along + v.y * aside, v.y * along - v.x * aside, v.z}; };
    for (auto& s : surfaces) {
      auto normals = normalsOf(s);
      int base = places.size();
      for (size_t i = 0; i < s.at.size(); i++) {
        V flat = s.flat.empty() ? V{s.at[i].x, 0, s.at[i].z} : s.flat[i], at = turned(s.at[i]);
        // A print follows how far cloth was moved as it fell, not how somebody stands.
        double across = at.x - (s.at[i].x - flat.x) * along;
        places.push_back({toF(at), toF(turned(normals[i])), toF(s.woven[i]), (float)across, (float)flat.z});
      }
      for (auto& q : s.quads)
        for (auto t : {array{q[0], q[1], q[2]}, array{q[0], q[2], q[3]}}) {
          if (t[0] == t[1] || t[1] == t[2] || t[2] == t[0]) continue;
          faces.push_back({{base + t[0], base + t[1], base + t[2]}, (int)stuffs.size()});
        }
      stuffs.push_back(s.stuff), seen.push_back(s.isSeen);
    }
    order.resize(faces.size());
    std::iota(order.begin(), order.end(), 0);
    middles.resize(faces.size());
    for (size_t i = 0; i < faces.size(); i++)
      middles[i] = (place(i, 0) + place(i, 1) + place(i, 2)) * (1 / 3.f);
    nodes.reserve(faces.size() * 2);
    nodes.emplace_back();
    split(0, 0, faces.size());
    corners.resize(faces.size());
    for (size_t i = 0; i < faces.size(); i++)
      corners[i] = {place(order[i], 0), place(order[i], 1) - place(order[i], 0),
                    place(order[i], 2) - place(order[i], 0)};
  }

  /** Seven grey planes, one below the other: light, cover, second, third, skin, moved across, moved down. */
  void take(const string& file, int rounds = 5) const {
    size_t size = WIDTH * HEIGHT;
    vector<float> sum(size * PLANES), depth(size, 1);
#pragma omp parallel for schedule(dynamic, 4)
    for (int row = 0; row < HEIGHT; row++)
      for (int column = 0; column < WIDTH; column++)
        shootPixel(column, row, rounds, &sum[row * WIDTH + column], size, depth[row * WIDTH + column]);
    shadeEdges(sum, depth);
    FILE* out = fopen(file.c_str(), "wb");
    fwrite(sum.data(), sizeof(float), sum.size(), out);
    fclose(out);
  }

 private:
  /** Beside everything that lies a little higher it is darker, wherever the light comes from. */
  static void shadeEdges(vector<float>& light, const vector<float>& depth) {
    const int reach = 6;
    vector<float> shade(depth.size());
#pragma omp parallel for
    for (int row = reach; row < HEIGHT - reach; row++)
      for (int column = reach; column < WIDTH - reach; column++) {
        int i = row * WIDTH + column;
        if (depth[i] > 0.9f) continue;
        float hidden = 0, all = 0;
        for (int dy = -reach; dy <= reach; dy++)
          for (int dx = -reach; dx <= reach; dx++) {
            float away = std::sqrt(float(dx * dx + dy * dy));
            if (away == 0 || away > reach) continue;
            float weight = 1 / away,
                  slope = (depth[i - dy * WIDTH - dx] < 0.9f ? depth[i - dy * WIDTH - dx] - depth[i] : 0),
                  higher = depth[i] - depth[i + dy * WIDTH + dx];
            // A slope is no edge: what rises on one side falls on the other.
            higher -= max(0.f, slope);
            hidden += weight * clamp((higher - 0.0007f) / 0.0025f, 0.f, 1.f), all += weight;
          }
        shade[i] = 0.78f * min(1.f, hidden / all * 1.5f);
      }
    for (int pass = 0; pass < 3; pass++) {
      auto old = shade;
      for (int i = WIDTH + 1; i < WIDTH * (HEIGHT - 1) - 1; i++) {
        float near = old[i - 1] + old[i + 1] + old[i - WIDTH] + old[i + WIDTH];
        float far = old[i - WIDTH - 1] + old[i - WIDTH + 1] + old[i + WIDTH - 1] + old[i + WIDTH + 1];
        shade[i] = (old[i] * 4 + near * 2 + far) / 16;
      }
    }
    for (size_t i = 0; i < shade.size(); i++) light[i] *= 1 - shade[i];
  }

  struct Place {
    F at, normal, woven;
    float flatX, flatZ;
  };
  struct Face {
    int corners[3];
    int stuff;
  };
  struct Node {
    F low, high;
    int first = 0, count = 0;
  };
  struct Corner {
    F at, a, b;
  };
  struct Hit {
    float far = 1e9f, u = 0, v = 0;
    int face = -1;
  };
  vector<Place> places;
  vector<Face> faces;
  vector<Stuff> stuffs;
  vector<char> seen;
  vector<int> order;
  vector<F> middles;
  vector<Node> nodes;
  vector<Corner> corners;

  F place(int face, int corner) const { return places[faces[face].corners[corner]].at; }
  static float axisOf(F v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }

  void split(int node, int from, int to) {
    F low{1e9f, 1e9f, 1e9f}, high = low * -1, lowM = low, highM = high;
    auto grow = [](F& low, F& high, F p) {
      low = {min(low.x, p.x), min(low.y, p.y), min(low.z, p.z)},
      high = {max(high.x, p.x), max(high.y, p.y), max(high.z, p.z)};
    };
    for (int i = from; i < to; i++) {
      for (int c = 0; c < 3; c++) grow(low, high, place(order[i], c));
      grow(lowM, highM, middles[order[i]]);
    }
    nodes[node].low = low, nodes[node].high = high;
    F size = highM - lowM;
    int axis = size.x > size.y ? (size.x > size.z ? 0 : 2) : size.y > size.z ? 1 : 2;
    if (to - from <= 4 || axisOf(size, axis) < 1e-9f) {
      nodes[node].first = from, nodes[node].count = to - from;
      return;
    }
    int half = (from + to) / 2;
    std::nth_element(order.begin() + from, order.begin() + half, order.begin() + to,
                     [&](int a, int b) { return axisOf(middles[a], axis) < axisOf(middles[b], axis); });
    int left = nodes.size();
    nodes.emplace_back(), nodes.emplace_back();
    nodes[node].first = left;
    split(left, from, half), split(left + 1, half, to);
  }

  bool trace(F from, F way, float start, Hit& hit, bool any, bool onlySeen) const {
    F inverse{1 / way.x, 1 / way.y, 1 / way.z};
    int stack[64], depth = 0;
    stack[depth++] = 0;
    auto enter = [&](const Node& n) {
      float ax = (n.low.x - from.x) * inverse.x, bx = (n.high.x - from.x) * inverse.x;
      float ay = (n.low.y - from.y) * inverse.y, by = (n.high.y - from.y) * inverse.y;
      float az = (n.low.z - from.z) * inverse.z, bz = (n.high.z - from.z) * inverse.z;
      float in = max(max(min(ax, bx), min(ay, by)), max(min(az, bz), start)),
            out = min(min(max(ax, bx), max(ay, by)), min(max(az, bz), hit.far));
      return in <= out ? in : 1e30f;
    };
    while (depth) {
      const Node& n = nodes[stack[--depth]];
      if (n.count) {
        for (int i = n.first; i < n.first + n.count; i++) {
          const Corner& c = corners[i];
          F p = cross(way, c.b);
          float det = dot(c.a, p);
          if (std::fabs(det) < 1e-14f) continue;
          F t = from - c.at;
          float u = dot(t, p) / det;
          if (u < 0 || u > 1) continue;
          F q = cross(t, c.a);
          float v = dot(way, q) / det, far = dot(c.b, q) / det;
          if (v < 0 || u + v > 1 || far <= start || far >= hit.far) continue;
          if (onlySeen && !seen[faces[order[i]].stuff]) continue;
          hit = {far, u, v, order[i]};
          if (any) return true;
        }
      } else {
        float a = enter(nodes[n.first]), b = enter(nodes[n.first + 1]);
        int near = n.first, other = n.first + 1;
        if (b < a) std::swap(a, b), std::swap(near, other);
        if (b < 1e30f) stack[depth++] = other;
        if (a < 1e30f) stack[depth++] = near;
      }
    }
    return hit.face >= 0;
  }

  /** What comes from the room: more from above and from the window's side. */
  static float room(F way) { return max(0.05f, 0.50f + 0.38f * way.z - 0.22f * way.x - 0.25f * way.y); }

  void shootPixel(int column, int row, int rounds, float* out, size_t plane, float& depth) const {
    unsigned chance = (row * 9781u + column * 6271u) | 1;
    auto random = [&] {
      chance ^= chance << 13, chance ^= chance >> 17, chance ^= chance << 5;
      return (chance & 0xffffff) / 16777216.f;
    };
    // The window stands to the upper left, in front.
    const F key = unit(F{-0.70f, -0.60f, 0.66f}), keyA = unit(cross(key, F{0, 0, 1})),
            keyB = cross(key, keyA);
    float light = 0, cover = 0, second = 0, third = 0, skin = 0, across = 0, down = 0, far = 0;
    float x = LEFT + (column + 0.5f) * PIXEL, z = TOP - (row + 0.5f) * PIXEL;
    for (int i = 0; i < rounds; i++)
      for (int j = 0; j < rounds; j++) {
        float dx = (i + random()) / rounds - 0.5f, dz = (j + random()) / rounds - 0.5f;
        F from{x + dx * (float)PIXEL, -1, z + dz * (float)PIXEL}, way{1e-7f, 1, 1e-7f};
        Hit hit;
        if (!trace(from, way, 0, hit, false, true)) continue;
        const Face& face = faces[hit.face];
        const Stuff& stuff = stuffs[face.stuff];
        const Place &a = places[face.corners[0]], &b = places[face.corners[1]], &c = places[face.corners[2]];
        float wa = 1 - hit.u - hit.v;
        F normal = unit(a.normal * wa + b.normal * hit.u + c.normal * hit.v);
        F ab = b.at - a.at, ac = c.at - a.at, flat = unit(cross(ab, ac));
        if (flat.y > 0) flat = flat * -1;
        if (dot(normal, flat) < 0) normal = normal * -1;
        F woven = a.woven * wa + b.woven * hit.u + c.woven * hit.v;
        float dent = 0;
        if (stuff.part != Part::skin) {
          // How the threads stand turns the normal.
          F up = cross(flat, ab), side = cross(flat, ac);
          float da = dot(up, ac), db = dot(side, ab);
          if (std::fabs(da) > 1e-14f && std::fabs(db) > 1e-14f) {
            up = up * (1 / da), side = side * (1 / db);
            auto slope = [&](float at, float atB, float atC) { return up * (atC - at) + side * (atB - at); };
            F alongU = slope(a.woven.x, b.woven.x, c.woven.x),
              alongV = slope(a.woven.y, b.woven.y, c.woven.y),
              alongSeam = slope(a.woven.z, b.woven.z, c.woven.z);
            const double e = 0.0002;
            double h = threads(stuff.weave, woven.x, woven.y);
            double hu = (threads(stuff.weave, woven.x + e, woven.y) - h) / e,
                   hv = (threads(stuff.weave, woven.x, woven.y + e) - h) / e;
            F turned = alongU * hu + alongV * hv;
            if (std::fabs(woven.z) < 0.04f) {
              double s = seam(woven.z, woven.y);
              turned = turned + alongSeam * ((seam(woven.z + e, woven.y) - s) / e) +
                       alongV * ((seam(woven.z, woven.y + e) - s) / e);
              dent += s * 120;
            }
            float most = std::sqrt(dot(turned, turned));
            normal = unit(normal - turned * (most > 1.2f ? 1.2f / most : 1));
            if (stuff.weave == Weave::knit) dent += (h - 0.0006) * 260;
            if (stuff.weave == Weave::rib) dent += (h - 0.0013) * 200;
          }
        }
        F at = from + way * hit.far + flat * 0.0004f;
        float sum = 0, shine = 0;
        // Real heads turn and bend: each throws its own shadow on its neck.
        bool isBare = stuff.part == Part::skin;
        {
          float r = 0.17f * std::sqrt(random()), t = 6.2831853f * random();
          F to = unit(key + keyA * (r * std::cos(t)) + keyB * (r * std::sin(t)));
          float facing = dot(normal, to);
          Hit none;
          if (facing > 0 && dot(flat, to) > 0 && !trace(at, to, 0.0003f, none, true, isBare)) {
            // Fibres catch light that barely touches them.
            sum += 0.56f * facing;
            if (stuff.gloss > 0) {
              float mirrored = max(0.f, dot(normal, unit(to + F{0, -1, 0})));
              shine = stuff.gloss * (0.30f * std::pow(mirrored, 50.f) + 0.08f * std::pow(mirrored, 10.f));
            }
          }
        }
        for (int k = 0; k < 2; k++) {
          float r = std::sqrt(random()), t = 6.2831853f * random();
          F side = unit(cross(normal, std::fabs(normal.z) < 0.9f ? F{0, 0, 1} : F{1, 0, 0})),
            other = cross(normal, side);
          F to =
              side * (r * std::cos(t)) + other * (r * std::sin(t)) + normal * std::sqrt(max(0.f, 1 - r * r));
          Hit none;
          // What it meets is lit as well.
          float met = dot(flat, to) <= 0 || trace(at, to, 0.0003f, none, true, isBare) ? 0.10f : room(to);
          sum += 0.5f * 0.17f * met;
        }
        // As on film, bright places keep their shades: white cloth has folds as well.
        if (sum > USUAL) sum = USUAL * (1 + SHOULDER * std::tanh((sum / USUAL - 1) / SHOULDER));
        light += (sum + shine) * stuff.tone * clamp(1 + dent, 0.45f, 1.2f);
        cover++, far += hit.far - 1;
        second += stuff.part == Part::second, third += stuff.part == Part::third,
            skin += stuff.part == Part::skin;
        across += x + dx * PIXEL - (a.flatX * wa + b.flatX * hit.u + c.flatX * hit.v);
        down += (a.flatZ * wa + b.flatZ * hit.u + c.flatZ * hit.v) - (z + dz * PIXEL);
      }
    if (!cover) return;
    float share = 1 / cover;
    depth = far * share;
    const float values[PLANES] = {
        light * share, cover / (rounds * rounds), second * share, third * share, skin * share, across * share,
        down * share};
    for (int p = 0; p < PLANES; p++) out[p * plane] = values[p];
  }
};
