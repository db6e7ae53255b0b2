// What is sewn onto a draped garment: bands, collars, plackets, pockets, buttons.
#pragma once
#include "body.h"

using Point = array<double, 2>;
using Line = vector<Point>;

/** The edges of a surface, each as a way through its places. */
inline vector<vector<int>> rimsOf(const Surface& s) {
  std::map<std::pair<int, int>, int> uses;
  for (auto& q : s.quads)
    for (int i = 0; i < 4; i++)
      if (q[i] != q[(i + 1) % 4]) uses[{min(q[i], q[(i + 1) % 4]), max(q[i], q[(i + 1) % 4])}]++;
  std::map<int, vector<int>> next;
  for (auto& [e, n] : uses)
    if (n == 1) next[e.first].push_back(e.second), next[e.second].push_back(e.first);
  vector<vector<int>> rims;
  std::map<int, bool> done;
  // Ways that end somewhere begin at their ends.
  for (bool ends : {true, false})
    for (auto& [start, list] : next) {
      if (done[start] || (ends && list.size() == 2)) continue;
      vector<int> rim{start};
      done[start] = true;
      for (bool goesOn = true; goesOn;) {
        goesOn = false;
        for (int n : next[rim.back()])
          if (!done[n]) {
            rim.push_back(n), done[n] = true, goesOn = true;
            break;
          }
      }
      if (rim.size() > 5) {
        if (!ends) rim.push_back(start);
        rims.push_back(rim);
      }
    }
  return rims;
}

/** A cord along a way. */
inline Surface cord(
    const vector<V>& way, double thick, Stuff stuff,
    const std::function<double(double)>& shape = [](double) { return 1.0; }) {
  const int sides = 10;
  Surface s;
  s.stuff = stuff;
  double along = 0;
  for (size_t i = 0; i < way.size(); i++) {
    V d = unit(way[min(i + 1, way.size() - 1)] - way[i ? i - 1 : 0]),
      a = unit(cross(d, std::fabs(d.y) < 0.9 ? V{0, 1, 0} : V{1, 0, 0})), b = cross(d, a);
    if (i) along += len(way[i] - way[i - 1]);
    double r = thick * shape(i / (way.size() - 1.0));
    for (int k = 0; k < sides; k++) {
      double t = k * 2 * M_PI / sides;
      s.add(way[i] + a * (r * std::cos(t)) + b * (r * std::sin(t)), {t * thick, along, 1});
      if (i)
        s.quads.push_back({int((i - 1) * sides + k), int((i - 1) * sides + (k + 1) % sides),
                           int(i * sides + (k + 1) % sides), int(i * sides + k)});
    }
  }
  return s;
}

/** Turns the edges of a cloth in, so that they don't look cut from paper. */
inline void hem(
    vector<Surface>& all, Surface s, double thick,
    const std::function<bool(V place, V woven)>& where = [](V, V) { return true; }) {
  for (auto& rim : rimsOf(s)) {
    vector<V> way;
    auto end = [&] {
      if (way.size() > 3) {
        for (int k = 0; k < 2; k++)
          for (size_t i = 1; i + 1 < way.size(); i++)
            way[i] = way[i] * 0.5 + (way[i - 1] + way[i + 1]) * 0.25;
        all.push_back(
            cord(way, thick, s.stuff, [](double at) { return min(1.0, 0.05 + 9 * min(at, 1 - at)); }));
      }
      way.clear();
    };
    for (int i : rim)
      if (where(s.at[i], s.woven[i]))
        way.push_back(s.at[i]);
      else
        end();
    end();
  }
}

/** Takes the places for which this holds out of a cloth, to make them of something else. */
inline Surface cutOff(Surface& s, Stuff stuff, const std::function<bool(V woven)>& where) {
  Surface off = s;
  off.stuff = stuff;
  auto isOff = [&](const array<int, 4>& q) {
    return where((s.woven[q[0]] + s.woven[q[1]] + s.woven[q[2]] + s.woven[q[3]]) * 0.25);
  };
  std::erase_if(off.quads, [&](auto& q) { return !isOff(q); });
  std::erase_if(s.quads, isOff);
  return off;
}

/** Rows of stitches this far from the edge. */
inline void stitch(Surface& s, double inset) {
  vector<V> edge;
  for (auto& rim : rimsOf(s))
    for (int i : rim) edge.push_back(s.at[i]);
#pragma omp parallel for schedule(dynamic, 256)
  for (size_t i = 0; i < s.at.size(); i++) {
    double least = 1;
    for (V& e : edge) least = min(least, len(s.at[i] - e));
    s.woven[i].z = least - inset;
  }
}

/** A band around the neck, such as a ribbed one: from one distance along the yoke's ways to another. */
inline Surface band(const Yoke& yoke, const std::function<double(double)>& inner,
                    const std::function<double(double)>& outer, double thick, Stuff stuff,
                    double lift = 0.001) {
  const int turns = 400, across = 20, rows = across + 4;
  Surface s;
  s.stuff = stuff;
  double along = 0;
  for (int t = 0; t <= turns; t++) {
    double turn = t * 2 * M_PI / turns;
    if (t)
      along +=
          len(yoke.at(turn, outer(turn)) - yoke.at(turn - 2 * M_PI / turns, outer(turn - 2 * M_PI / turns)));
    for (int k = 0; k < rows; k++) {
      // It goes up inside, over its edge, and down to the seam.
      double c = max(0.0, (k - 3.0) / across), wide = outer(turn) - inner(turn),
             away = k < 3 ? inner(turn) + min(wide, 0.014) * (3 - k) / 3 : mix(inner(turn), outer(turn), c);
      double off =
          k < 3 ? -0.0005 : (thick + lift) * std::sqrt(max(0.0, 1 - std::pow(std::fabs(2 * c - 1), 3.5)));
      if (k == rows - 1) off = -0.006;
      V p = yoke.at(turn, away);
      s.add(p + yoke.out(p) * off, {along * 0.9, away, 1});
      if (t && k)
        s.quads.push_back({(t - 1) * rows + k - 1, (t - 1) * rows + k, t * rows + k, t * rows + k - 1});
    }
  }
  return s;
}

/** How near the clothes are to somebody who looks at them from the front. */
class Front {
 public:
  static constexpr double LEFT = -0.40, LOW = 0.70, STEP = 0.001;
  static constexpr int WIDE = 800, HIGH = 950;
  vector<float> y = vector<float>(WIDE * HIGH, 0.05f);

  /**
   * What is pressed lies over steps of this many millimetres' width without following them.
   * What is stiff spans valleys that are up to twice as many wide, and keeps to slopes.
   */
  explicit Front(const vector<Surface>& surfaces, int smooth = 4, int pressed = 0, int stiff = 0) {
    for (auto& s : surfaces) cover(s);
    auto spread = [&](int steps, auto&& choose) {
      for (int step = 0; step < steps; step++) {
        auto old = y;
        for (int i = WIDE; i < WIDE * (HIGH - 1); i++)
          y[i] = choose({old[i], old[i - 1], old[i + 1], old[i - WIDE], old[i + WIDE]});
      }
    };
    using Near = std::initializer_list<float>;
    spread(pressed + stiff, [](Near near) { return min(near); });
    spread(stiff, [](Near near) { return max(near); });
    auto original = y;
    for (int pass = 0; pass < 2; pass++) blur(smooth);
    for (size_t i = 0; !pressed && i < y.size(); i++) y[i] = min(y[i], original[i]);
    blur(2);
  }

  void cover(const Surface& s) {
    for (auto& q : s.quads)
      for (auto t : {array{q[0], q[1], q[2]}, array{q[0], q[2], q[3]}}) {
        V a = s.at[t[0]], b = s.at[t[1]], c = s.at[t[2]];
        double area = (b.x - a.x) * (c.z - a.z) - (c.x - a.x) * (b.z - a.z);
        if (std::fabs(area) < 1e-12) continue;
        int x0 = max(0.0, std::ceil((min({a.x, b.x, c.x}) - LEFT) / STEP)),
            x1 = min(WIDE - 1.0, (max({a.x, b.x, c.x}) - LEFT) / STEP);
        int z0 = max(0.0, std::ceil((min({a.z, b.z, c.z}) - LOW) / STEP)),
            z1 = min(HIGH - 1.0, (max({a.z, b.z, c.z}) - LOW) / STEP);
        for (int j = z0; j <= z1; j++)
          for (int i = x0; i <= x1; i++) {
            double x = LEFT + i * STEP, z = LOW + j * STEP;
            double u = ((x - a.x) * (c.z - a.z) - (c.x - a.x) * (z - a.z)) / area,
                   v = ((b.x - a.x) * (z - a.z) - (x - a.x) * (b.z - a.z)) / area;
            if (u < -1e-6 || v < -1e-6 || u + v > 1 + 1e-6) continue;
            float& old = y[j * WIDE + i];
            old = min(old, float(a.y + (b.y - a.y) * u + (c.y - a.y) * v));
          }
      }
  }

  double at(double x, double z) const {
    double c = clamp((x - LEFT) / STEP, 0.0, WIDE - 1.001), r = clamp((z - LOW) / STEP, 0.0, HIGH - 1.001);
    int i = c, j = r;
    const float* p = &y[j * WIDE + i];
    return mix(mix(p[0], p[1], c - i), mix(p[WIDE], p[WIDE + 1], c - i), r - j);
  }

 private:
  void blur(int radius) {
    for (int axis = 0; axis < 2; axis++) {
      int lines = axis ? WIDE : HIGH, length = axis ? HIGH : WIDE, step = axis ? WIDE : 1,
          apart = axis ? 1 : WIDE;
      vector<float> line(length);
      for (int l = 0; l < lines; l++) {
        float* p = &y[l * apart];
        for (int i = 0; i < length; i++) line[i] = p[i * step];
        double sum = 0;
        auto get = [&](int i) { return line[clamp(i, 0, length - 1)]; };
        for (int i = -radius; i <= radius; i++) sum += get(i);
        for (int i = 0; i < length; i++)
          p[i * step] = sum / (2 * radius + 1), sum += get(i + radius + 1) - get(i - radius);
      }
    }
  }
};

/** A smooth line through these points. */
inline Line bend(const Line& points, int steps = 14) {
  Line line;
  int n = points.size();
  auto get = [&](int i) {
    if (i < 0) return Point{2 * points[0][0] - points[1][0], 2 * points[0][1] - points[1][1]};
    if (i >= n)
      return Point{2 * points[n - 1][0] - points[n - 2][0], 2 * points[n - 1][1] - points[n - 2][1]};
    return points[i];
  };
  for (int i = 0; i + 1 < n; i++)
    for (int k = 0; k < steps; k++) {
      double t = double(k) / steps;
      Point p;
      for (int c : {0, 1}) {
        double a = get(i - 1)[c], b = get(i)[c], d = get(i + 1)[c], e = get(i + 2)[c];
        p[c] = 0.5 * (2 * b + (d - a) * t + (2 * a - 5 * b + 4 * d - e) * t * t +
                      (3 * b - a - 3 * d + e) * t * t * t);
      }
      line.push_back(p);
    }
  line.push_back(points.back());
  return line;
}
inline Line mirror(Line line) {
  for (auto& p : line) p[0] = -p[0];
  return line;
}
inline Line operator+(Line a, const Line& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

/** The place of a line that is nearest to a point. */
inline Point nearestOn(const Line& line, double x, double z, bool isClosed) {
  double least = 9;
  Point nearest{};
  for (size_t i = 0; i + !isClosed < line.size(); i++) {
    Point a = line[i], b = line[(i + 1) % line.size()];
    double dx = b[0] - a[0], dz = b[1] - a[1],
           t = clamp(((x - a[0]) * dx + (z - a[1]) * dz) / (dx * dx + dz * dz + 1e-12), 0.0, 1.0);
    double away = std::hypot(x - a[0] - dx * t, z - a[1] - dz * t);
    if (away < least) least = away, nearest = {a[0] + dx * t, a[1] + dz * t};
  }
  return nearest;
}
inline double awayFrom(const Line& line, double x, double z, bool isClosed) {
  auto [nx, nz] = nearestOn(line, x, z, isClosed);
  return std::hypot(x - nx, z - nz);
}
inline bool isWithin(const Line& line, double x, double z) {
  bool in = false;
  for (size_t i = 0; i < line.size(); i++) {
    Point a = line[i], b = line[(i + 1) % line.size()];
    if ((a[1] > z) != (b[1] > z) && x < (b[0] - a[0]) * (z - a[1]) / (b[1] - a[1]) + a[0]) in = !in;
  }
  return in;
}

struct Laid {
  double thick = 0.0016, lift = 0.0008;
  /** Whether its edge isn't sewn down. */
  bool isFree = false;
  /** How far from its edge it has its full thickness. */
  double soft = 0.0022;
  /** Where a row of stitches runs, from the edge. 0 for none. */
  double seam = 0;
  /** How much further it stands off at a place. */
  std::function<double(double x, double z)> off = nullptr;
  /** How the cloth's threads run. */
  double turn = 0;
};

/** Lays a flat piece of this outline on the front. What comes next lies on it. */
inline Surface lay(Front& front, const Line& outline, Stuff stuff, const Laid& how = {}) {
  const double h = 0.0009;
  double x0 = 9, x1 = -9, z0 = 9, z1 = -9;
  for (auto [x, z] : outline) x0 = min(x0, x), x1 = max(x1, x), z0 = min(z0, z), z1 = max(z1, z);
  x0 -= 0.004, z0 -= 0.004;
  int wide = (x1 - x0 + 0.004) / h + 1, high = (z1 - z0 + 0.004) / h + 1;
  vector<double> inset(wide * high);
#pragma omp parallel for
  for (int j = 0; j < high; j++)
    for (int i = 0; i < wide; i++) {
      double x = x0 + i * h, z = z0 + j * h, s = awayFrom(outline, x, z, true);
      inset[j * wide + i] = isWithin(outline, x, z) ? s : -s;
    }
  Surface piece;
  piece.stuff = stuff;
  vector<int> id(wide * high, -1);
  for (int j = 0; j < high; j++)
    for (int i = 0; i < wide; i++) {
      double s = inset[j * wide + i];
      if (s < -0.0026) continue;
      double x = x0 + i * h, z = z0 + j * h;
      // The outermost places move onto the edge, and those outside them behind it.
      if (s < 0) {
        auto [nx, nz] = nearestOn(outline, x, z, true);
        x = nx, z = nz;
      }
      double base = front.at(x, z), t = clamp(s / how.soft, 0.0, 1.0), off = how.off ? how.off(x, z) : 0;
      double y = base - how.lift - off - how.thick * std::sqrt(1 - (1 - t) * (1 - t)) +
                 (s < 0 ? (how.isFree ? 0.0012 : how.lift + off + 0.003) * (s < -0.0012) : 0);
      double c = std::cos(how.turn), n = std::sin(how.turn);
      id[j * wide + i] =
          piece.add({x, y, z}, {x * c + z * n, z * c - x * n, how.seam > 0 ? s - how.seam : 1});
      if (i && j) {
        int a = id[(j - 1) * wide + i - 1], b = id[(j - 1) * wide + i], d = id[j * wide + i - 1];
        if (a >= 0 && b >= 0 && d >= 0) piece.quads.push_back({a, b, id[j * wide + i], d});
      }
    }
  front.cover(piece);
  return piece;
}

/** A button with four holes, sewn on. */
inline void button(vector<Surface>& all, const Front& front, double x, double z, double size = 0.0056,
                   double thick = 0.0024, Stuff stuff = {Part::third, Weave::plain, 0.25},
                   bool hasHoles = true) {
  const int around = 48;
  const vector<Point> profile = {{0, 0.62},    {0.62, 0.62}, {0.72, 0.92}, {0.84, 1},
                                 {0.95, 0.88}, {1, 0.6},     {1, -0.3}};
  double y = front.at(x, z), tiltX = (front.at(x + size, z) - front.at(x - size, z)) / (2 * size),
         tiltZ = (front.at(x, z + size) - front.at(x, z - size)) / (2 * size);
  Surface s;
  s.stuff = stuff;
  for (size_t k = 0; k < profile.size(); k++)
    for (int i = 0; i < around; i++) {
      double t = i * 2 * M_PI / around, dx = profile[k][0] * size * std::cos(t),
             dz = profile[k][0] * size * std::sin(t);
      s.add({x + dx, y + tiltX * dx + tiltZ * dz - 0.0006 - thick * profile[k][1], z + dz});
      if (k)
        s.quads.push_back({int((k - 1) * around + i), int((k - 1) * around + (i + 1) % around),
                           int(k * around + (i + 1) % around), int(k * around + i)});
    }
  all.push_back(s);
  if (!hasHoles) return;
  for (int sx : {-1, 1})
    for (int sz : {-1, 1}) {
      Surface hole;
      hole.stuff = stuff, hole.stuff.tone = 0.35, hole.stuff.gloss = 0;
      double r = size * 0.14, cx = x + sx * size * 0.25, cz = z + sz * size * 0.25;
      for (int i = 0; i < 8; i++)
        hole.add({cx + r * std::cos(i * M_PI / 4),
                  y + tiltX * (cx - x) + tiltZ * (cz - z) - 0.0006 - thick * 0.68,
                  cz + r * std::sin(i * M_PI / 4)});
      hole.quads = {{0, 1, 2, 3}, {0, 3, 4, 7}, {4, 5, 6, 7}};
      all.push_back(hole);
    }
}

/** A collar that stands up and falls over. Turns are those of the yoke. */
struct CollarCut {
  /** Where its front ends begin, and where its points are. */
  double gap = 0.05, point = 0.58;
  /** How long the fallen part is at its points, and at the back. */
  double front = 0.068, back = 0.042;
  /** How high it stands in front and at the back. */
  double stand = 0.025, standBack = 0.031;
  /** Whether it is buttoned up. */
  bool isClosed = true;
  /** Where it is sewn on. */
  std::function<double(double)> base = [](double) { return 0.0; };
  /** How far it keeps from the neck. */
  double loose = 0.006;
  /** How far it opens instead of falling straight down. */
  double spread = 0.42;
  double seam = 0.005, thick = 0.0012, roll = 0.0035;
  /** How far the clothes below it stand off the body. */
  double off = 0.0085;
};

inline void collar(vector<Surface>& all, const Body& body, const Yoke& yoke, Front& front,
                   const CollarCut& cut, Stuff stuff) {
  const int up = 14, over = 8, down = 44;
  const double round = 2 * M_PI;
  // Nobody wears it quite evenly.
  auto uneven = [](double turn) {
    return 0.0016 * std::sin(turn * 2 + 0.8) + 0.001 * std::sin(turn * 5 + 2);
  };
  auto sideOf = [&](double turn) { return std::fabs(std::remainder(turn, round)); };
  auto standWay = [&](double turn, double further) {
    double high = mix(cut.stand, cut.standBack, rise(0.3, 2.6, sideOf(turn))) + uneven(turn);
    vector<V> way;
    for (int k = 0; k <= up; k++) {
      double s = double(k) / up;
      V p = yoke.at(turn, cut.base(turn) - high * s);
      way.push_back(p + yoke.out(p) * (0.002 + cut.loose * s + uneven(turn) + further));
    }
    return way;
  };
  auto leafWay = [&](double turn) {
    double side = sideOf(turn), share = clamp((side - cut.gap) / (cut.point - cut.gap), 0.0, 1.0);
    double length = side < cut.point
                        ? cut.front * share + 0.002
                        : cut.back + (cut.front - cut.back) * std::exp(-(side - cut.point) / 0.42);
    V d = Yoke::wayOf(turn), top = standWay(turn, 0).back(), middle = top + d * cut.roll;
    vector<V> way{top};
    for (int k = 1; k <= over; k++)
      way.push_back(middle + d * (-cut.roll * std::cos(M_PI * k / over)) +
                    V{0, 0, cut.roll * std::sin(M_PI * k / over)});
    V p = way.back(), fall = unit(d * cut.spread + V{0, 0, -1}) * (length / down);
    for (int k = 1; k <= down; k++) {
      p = p + fall;
      double off = body(p), least = cut.off + cut.thick;
      if (off < least) p = p + slope(body, p) * (least - off);
      if (side < 1.35) {
        double on = front.at(p.x, p.z) - (0.001 + cut.thick) * min(1.0, k / 6.0);
        p.y = mix(p.y, min(p.y, on), rise(1.35, 1.0, side));
      }
      way.push_back(p);
    }
    return way;
  };
  auto sew = [&](const vector<double>& turns, auto&& wayAt) {
    Surface s;
    s.stuff = stuff;
    double along = 0;
    V last;
    for (size_t c = 0; c < turns.size(); c++) {
      vector<V> way = wayAt(turns[c]);
      int n = way.size();
      if (c) along += len(way[0] - last);
      last = way[0];
      double run = 0;
      for (int k = 0; k < n; k++) {
        if (k) run += len(way[k] - way[k - 1]);
        s.add(way[k], {along, run, 1});
        if (c && k)
          s.quads.push_back({int(c - 1) * n + k - 1, int(c - 1) * n + k, int(c) * n + k, int(c) * n + k - 1});
      }
    }
    return s;
  };
  // Columns meet in the points, so that these are sharp.
  vector<double> turns, around;
  for (int i = 0; i <= 40; i++) turns.push_back(mix(cut.gap, cut.point, i / 40.0));
  for (int i = 1; i < 220; i++) turns.push_back(mix(cut.point, round - cut.point, i / 220.0));
  for (int i = 0; i <= 40; i++) turns.push_back(mix(round - cut.point, round - cut.gap, i / 40.0));
  double end = cut.isClosed ? -0.16 : cut.gap;
  for (int i = 0; i <= 240; i++) around.push_back(mix(end, round - end, i / 240.0));
  Surface stand = sew(
              around,
              [&](double t) { return standWay(t, t > round / 2 ? 0.002 * rise(round - 0.5, round, t) : 0); }),
          leaf = sew(turns, leafWay);
  soften(leaf, 4);
  if (cut.seam > 0) stitch(leaf, cut.seam);
  all.push_back(stand);
  if (cut.isClosed) hem(all, stand, 0.0008);
  hem(all, leaf, cut.thick, [&](V, V woven) { return woven.y > 0.006; });
  all.push_back(leaf);
  front.cover(stand), front.cover(leaf);
}

/** A hood that lies back: from the front one sees a soft roll around the neck, thin at the throat. */
inline Surface hood(const Yoke& yoke, double throat, double behind, Stuff stuff) {
  const int turns = 480, around = 72;
  Surface s;
  s.stuff = stuff;
  double along = 0;
  V last;
  for (int t = 0; t <= turns; t++) {
    double turn = mix(0.035, 2 * M_PI - 0.035, double(t) / turns),
           side = std::fabs(std::remainder(turn, 2 * M_PI));
    double thick =
        mix(throat, behind, rise(0.0, 1.5, side)) * std::sqrt(clamp((side - 0.03) / 0.16, 0.0, 1.0));
    V d = Yoke::wayOf(turn), foot = yoke.at(turn, 0.006),
      middle = foot + d * (thick * 0.95) + V{0, 0, thick * 0.55};
    if (t) along += len(middle - last);
    last = middle;
    for (int k = 0; k <= around; k++) {
      // It is bunched: creases run along it, slowly turning, between soft folds.
      double a = 2 * M_PI * k / around,
             bent = std::fabs(std::sin(1.5 * a + 1.1 * std::sin(turn * 1.4 + 0.5) + 0.9 * turn));
      double r = thick * (1.06 - 0.30 * std::pow(1 - bent, 3) * rise(0.15, 0.8, side) +
                          0.07 * noise(turn * 5, std::fabs(std::remainder(a, 2 * M_PI)) * 1.6, 31));
      // Below it rests on the shoulders.
      if (std::sin(a) < 0) r *= 1 + 0.35 * -std::sin(a) * max(0.0, std::cos(a));
      V p = middle + d * (r * 1.08 * std::cos(a)) +
            V{0, 0, r * 1.15 * std::sin(a) + 0.25 * r * std::cos(a) * -1};
      s.add(p, {along, a * thick, 1});
      if (t && k)
        s.quads.push_back({(t - 1) * (around + 1) + k - 1, (t - 1) * (around + 1) + k, t * (around + 1) + k,
                           t * (around + 1) + k - 1});
    }
  }
  soften(s, 4);
  return s;
}

/** A ball or a rod with round ends. */
inline Surface bead(V from, V to, double thick, Stuff stuff) {
  vector<V> way;
  V d = unit(to - from) * thick;
  double long_ = len(to - from) + 2 * thick;
  for (int i = 0; i <= 24; i++) way.push_back(mix(from - d, to + d, (1 - std::cos(M_PI * i / 24)) / 2));
  return cord(way, thick, stuff, [=](double s) {
    double at = (1 - std::cos(M_PI * s)) / 2 * long_, near = min(at, long_ - at);
    return near >= thick ? 1.0 : std::sqrt(max(0.0, 1 - (1 - near / thick) * (1 - near / thick)));
  });
}

/** A line on the front as a way in the room, this far in front of it. */
inline vector<V> onFront(const Front& front, const Line& line, double off) {
  vector<V> way;
  for (auto [x, z] : line) way.push_back({x, front.at(x, z) - off, z});
  return way;
}
