// The mannequin: how far a place is from its skin. Its arms can be raised.
#pragma once
#include "geometry.h"

/** How far each arm is raised, in radians. */
struct Pose {
  double left, right;
};
const Pose HANGING{0.085, 0.068};

inline double cone(V p, V a, V b, double r1, double r2) {
  V ab = b - a;
  double h = clamp(dot(p - a, ab) / dot(ab, ab), 0.0, 1.0);
  return len(p - (a + ab * h)) - mix(r1, r2, h);
}
/** Both together, with a smooth hollow between them. */
inline double join(double a, double b, double k) {
  double h = max(k - std::fabs(a - b), 0.0) / k;
  return min(a, b) - h * h * k * 0.25;
}

class Body {
 public:
  bool isFemale;
  Pose pose;
  double wide;
  V shoulder;

  Body(bool isFemale, Pose pose)
      : isFemale(isFemale), pose(pose), wide(isFemale ? 0.93 : 1), shoulder{0.179 * wide, 0.012, 1.391} {
    double w = wide, t = isFemale ? 0.88 : 1;
    rings = {
        {0.60, 0.175, 0.112, 0},          {0.90, 0.172, 0.112, 0},          {0.98, 0.158 * t, 0.105, 0},
        {1.06, 0.143 * t, 0.098, 0},      {1.14, 0.147 * t, 0.102, -0.002}, {1.20, 0.155 * w, 0.108, -0.004},
        {1.26, 0.163 * w, 0.113, -0.004}, {1.32, 0.163 * w, 0.110, 0},      {1.36, 0.152 * w, 0.096, 0.006},
        {1.395, 0.130 * w, 0.076, 0.012}, {1.425, 0.09 * w, 0.058, 0.016}};
  }

  static V armWay(int side, double angle) { return {side * std::sin(angle), 0, -std::cos(angle)}; }

  double operator()(V p) const {
    double d = trunk(p);
    for (int side : {-1, 1}) {
      V s = {side * shoulder.x, shoulder.y, shoulder.z};
      if (isFemale)
        d = join(d, egg(p, {side * 0.070, -0.082, 1.255}, {0.062, 0.054, 0.060}), 0.03);
      else
        d = join(d, egg(p, {side * 0.072, -0.070, 1.300}, {0.082, 0.040, 0.055}), 0.04);
      d = join(d, egg(p, {side * 0.080, 0.062, 1.330}, {0.072, 0.042, 0.085}), 0.04);
      d = join(d, cone(p, {side * 0.030, 0.028, 1.490}, {side * 0.085, 0.022, 1.430}, 0.028, 0.033), 0.03);
      d = join(d, cone(p, {side * 0.085, 0.022, 1.430}, s + V{0, 0, 0.002}, 0.033, 0.043), 0.03);
      d = join(d, cone(p, {side * 0.050, -0.014, 1.400}, s + V{0, -0.008, -0.01}, 0.034, 0.043), 0.03);
      d = join(d, arm(p, side, side < 0 ? pose.left : pose.right), 0.022);
    }
    return join(d, cone(p, {0, 0.024, 1.40}, {0, -0.006, 1.64}, 0.056 * wide, 0.053 * wide), 0.03);
  }

 private:
  struct Ring {
    double z, half, depth, back;
  };
  vector<Ring> rings;

  static double egg(V p, V c, V r) {
    V q = {(p.x - c.x) / r.x, (p.y - c.y) / r.y, (p.z - c.z) / r.z}, g = {q.x / r.x, q.y / r.y, q.z / r.z};
    double k = len(q), l = len(g);
    return l < 1e-9 ? -min(r.x, min(r.y, r.z)) : k * (k - 1) / l;
  }
  double trunk(V p) const {
    double z = clamp(p.z, rings.front().z, rings.back().z);
    size_t i = 1;
    while (i + 1 < rings.size() && rings[i].z < z) i++;
    const Ring &a = rings[i - 1], &b = rings[i];
    double t = (z - a.z) / (b.z - a.z);
    t = t * t * (3 - 2 * t) * 0.5 + t * 0.5;
    double half = mix(a.half, b.half, t), depth = mix(a.depth, b.depth, t), back = mix(a.back, b.back, t);
    double n = 2.35,
           k = std::pow(std::pow(std::fabs(p.x) / half, n) + std::pow(std::fabs(p.y - back) / depth, n),
                        1 / n) +
               1e-9;
    double r = std::hypot(p.x, p.y - back), side = r < 1e-6 ? -min(half, depth) : r - r / k,
           up = p.z - rings.back().z;
    return up > 0 ? std::hypot(max(side, 0.0), up) + min(side, 0.0) : side * 0.95;
  }
  double arm(V p, int side, double angle) const {
    double s = isFemale ? 0.88 : 1;
    V at = {side * shoulder.x, shoulder.y, shoulder.z}, way = armWay(side, angle);
    V elbow = at + way * 0.30 + V{0, 0.005, 0}, wrist = at + way * 0.56 + V{0, -0.045, 0};
    double d = cone(p, at + way * 0.012, elbow, 0.048 * s, 0.040 * s);
    d = join(d, cone(p, elbow, wrist, 0.041 * s, 0.028 * s), 0.02);
    return join(d, cone(p, wrist, wrist + way * 0.12, 0.030 * s, 0.034 * s), 0.02);
  }
};

template <class Field>
V slope(const Field& f, V p, double e = 0.0015) {
  return unit(V{f(p + V{e, 0, 0}) - f(p - V{e, 0, 0}), f(p + V{0, e, 0}) - f(p - V{0, e, 0}),
                f(p + V{0, 0, e}) - f(p - V{0, 0, e})});
}

/**
 * Ways from the neck outwards over the body, one for each direction: 0 leads to the front, a quarter turn to
 * the right shoulder of the picture. They are measured from where a collar is sewn on; what lies above it is
 * negative.
 */
class Yoke {
 public:
  static constexpr int TURNS = 360, STEPS = 480;
  static constexpr double STEP = 0.001, MIDDLE = 0.012;

  Yoke(const Body& body, double off) : body(body), off(off), ways(TURNS), starts(TURNS) {
#pragma omp parallel for
    for (int t = 0; t < TURNS; t++) {
      V d = wayOf(t * 2 * M_PI / TURNS);
      auto at = [&](double r, double z) { return V{d.x * r, MIDDLE + d.y * r, z}; };
      auto f = [&](double r, double z) { return body(at(r, z)) - off; };
      double near = 0, far = 0.12, z = 1.575;
      for (int i = 0; i < 30; i++) (f((near + far) / 2, z) < 0 ? near : far) = (near + far) / 2;
      double r = near;
      starts[t] = -1;
      for (int i = 0; i < STEPS; i++) {
        V p = at(r, z);
        ways[t].push_back(p);
        if (starts[t] < 0 && p.z < seat(p)) {
          double above = i ? ways[t][i - 1].z - seat(ways[t][i - 1]) : 0, below = seat(p) - p.z;
          starts[t] = i - below / (above + below);
        }
        double e = 0.0008, gr = f(r + e, z) - f(r - e, z), gz = f(r, z + e) - f(r, z - e),
               l = std::hypot(gr, gz);
        gr /= l, gz /= l;
        r += gz * STEP, z -= gr * STEP;
        for (int k = 0; k < 2; k++) {
          double miss = f(r, z);
          r -= gr * miss, z -= gz * miss;
        }
      }
    }
  }
  static V wayOf(double turn) { return {std::sin(turn), -std::cos(turn), 0}; }
  static double turnOf(V p) { return std::atan2(p.x, MIDDLE - p.y); }

  V at(double turn, double away) const {
    double t = turn / (2 * M_PI) * TURNS;
    int i = std::floor(t);
    return mix(on(i, away), on(i + 1, away), t - i);
  }
  /** How far along its way a place near the body lies. */
  double away(V p) const {
    double t = turnOf(p) / (2 * M_PI) * TURNS;
    int i = std::floor(t);
    return mix(near(i, p), near(i + 1, p), t - i);
  }
  V out(V p) const { return slope(body, p); }

 private:
  Body body;
  double off;
  vector<vector<V>> ways;
  vector<double> starts;

  static double seat(V p) { return 1.452 + 0.32 * p.y + 3.2 * p.x * p.x; }
  static int wrap(int t) { return ((t % TURNS) + TURNS) % TURNS; }
  V on(int t, double away) const {
    t = wrap(t);
    double s = clamp(starts[t] + away / STEP, 0.0, STEPS - 1.001);
    int i = s;
    return mix(ways[t][i], ways[t][i + 1], s - i);
  }
  double near(int t, V p) const {
    t = wrap(t);
    int best = 0;
    double least = 1e9;
    for (int i = 0; i < STEPS; i += 4) {
      double d = len(ways[t][i] - p);
      if (d < least) least = d, best = i;
    }
    int from = max(best - 4, 0), to = min(best + 4, STEPS - 1);
    for (int i = from; i <= to; i++) {
      double d = len(ways[t][i] - p);
      if (d < least) least = d, best = i;
    }
    int a = max(best - 1, 0), b = min(best + 1, STEPS - 1);
    V ab = ways[t][b] - ways[t][a];
    double s = a + (b - a) * clamp(dot(p - ways[t][a], ab) / dot(ab, ab), 0.0, 1.0);
    return (s - starts[t]) * STEP;
  }
};
