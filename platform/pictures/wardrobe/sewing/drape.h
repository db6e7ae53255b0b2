// Lays cloth around a mannequin with raised arms, lets the arms down and the cloth fall.
#pragma once
#include <cstdio>
#include <cstring>
#include "body.h"

/** How a garment is cut, and how its cloth falls. */
struct Cut {
  bool isFemale = false;
  /** How far the arms are raised while it is put on: more gives more cloth under the arms. */
  double raised = 1.0;
  double sleeve = 0.56, hem = 0.74;
  /** Room between body and cloth: on the trunk, on the arms, and more of it towards the hem. */
  double ease = 0.030, armEase = 0.017, flare = 0;
  /** The same on the shoulders. */
  double base = 0.006;
  /** How much the shoulders are padded. */
  double pad = 0;
  /** Where its neck ends, measured as in `Yoke`. */
  std::function<double(double turn)> neck = [](double) { return 0.0; };
  /** What else is cut away: negative there, in metres. */
  std::function<double(V)> open = [](V) { return 1.0; };
  /** How high a seam holds it at the waist; below it the cloth is gathered. 0 for none. */
  double waist = 0;
  /** Where the sleeves are sewn on, from the middle. */
  double armhole = 0.180;
  /** More cloth than body: in all, and along the sleeves. */
  double slack = 0.08, longer = 0.2;
  /** How easily it bends. */
  double bend = 2e-6;
  double fine = 0.0068;
  /** How much the trunk keeps the shape it was sewn in, as canvas does in a jacket. */
  double firm = 0;
  /** What is worn below it. */
  double below = 0.003;
  double rub = 0.35;
  int frames = 110;
};

/** On the arm with its pose: how far along from the shoulder, and how far across. */
inline array<double, 2> onArm(const Body& body, double raised, V p) {
  int side = p.x > 0 ? 1 : -1;
  V d = p - V{side * body.shoulder.x, body.shoulder.y, body.shoulder.z};
  return {dot(d, Body::armWay(side, raised)), d.x * side * std::cos(raised) + d.z * std::sin(raised)};
}
/** How far a place lies within the sleeve, from the seam of the armhole. It leans: its lower end is nearer to
 * the middle. */
inline double inSleeve(const Body& body, const Cut& cut, V p) {
  double seam = std::fabs(p.x) - cut.armhole * body.wide + 0.10 * max(0.0, 1.40 - p.z);
  return min(seam, onArm(body, cut.raised, p)[1] + 0.088);
}

struct Net {
  vector<V> at;
  vector<array<int, 4>> quads;
};

/** A skin around all places where the field is negative. */
template <class Field>
Net skin(const Field& f, double h, V low, V high) {
  int nx = (high.x - low.x) / h + 1, ny = (high.y - low.y) / h + 1, nz = (high.z - low.z) / h + 1;
  vector<float> v((size_t)nx * ny * nz);
  auto id = [&](int x, int y, int z) { return ((size_t)z * ny + y) * nx + x; };
#pragma omp parallel for schedule(dynamic)
  for (int z = 0; z < nz; z++)
    for (int y = 0; y < ny; y++)
      for (int x = 0; x < nx; x++) v[id(x, y, z)] = f({low.x + x * h, low.y + y * h, low.z + z * h});
  vector<int> cell(v.size(), -1);
  Net net;
  for (int z = 0; z + 1 < nz; z++)
    for (int y = 0; y + 1 < ny; y++)
      for (int x = 0; x + 1 < nx; x++) {
        V sum;
        int n = 0;
        for (int a = 0; a < 8; a++)
          for (int bit = 1; bit < 8; bit <<= 1) {
            if (a & bit) continue;
            int b = a | bit;
            double fa = v[id(x + (a & 1), y + ((a >> 1) & 1), z + (a >> 2))],
                   fb = v[id(x + (b & 1), y + ((b >> 1) & 1), z + (b >> 2))];
            if ((fa < 0) == (fb < 0)) continue;
            V pa = {double(a & 1), double((a >> 1) & 1), double(a >> 2)},
              pb = {double(b & 1), double((b >> 1) & 1), double(b >> 2)};
            sum = sum + mix(pa, pb, fa / (fa - fb)), n++;
          }
        if (!n) continue;
        cell[id(x, y, z)] = net.at.size();
        net.at.push_back(low + (V{double(x), double(y), double(z)} + sum * (1.0 / n)) * h);
      }
  for (int z = 1; z + 1 < nz; z++)
    for (int y = 1; y + 1 < ny; y++)
      for (int x = 1; x + 1 < nx; x++) {
        bool in = v[id(x, y, z)] < 0;
        auto face = [&](int a, int b, int c, int d, bool flip) {
          if (a < 0 || b < 0 || c < 0 || d < 0) return;
          if (flip)
            net.quads.push_back({a, b, c, d});
          else
            net.quads.push_back({d, c, b, a});
        };
        if (in != (v[id(x + 1, y, z)] < 0))
          face(cell[id(x, y - 1, z - 1)], cell[id(x, y, z - 1)], cell[id(x, y, z)], cell[id(x, y - 1, z)],
               in);
        if (in != (v[id(x, y + 1, z)] < 0))
          face(cell[id(x - 1, y, z - 1)], cell[id(x - 1, y, z)], cell[id(x, y, z)], cell[id(x, y, z - 1)],
               in);
        if (in != (v[id(x, y, z + 1)] < 0))
          face(cell[id(x - 1, y - 1, z)], cell[id(x, y - 1, z)], cell[id(x, y, z)], cell[id(x - 1, y, z)],
               in);
      }
  return net;
}

/** What has been draped: where its cloth lies, where it lay before, and which faces are sleeves. */
struct Draped {
  Net net;
  vector<V> rest;
  vector<char> isSleeve;
};

class Draping {
 public:
  explicit Draping(const Cut& cut) : cut(cut), body(cut.isFemale, {cut.raised, cut.raised}) {}

  Draped drape() {
    cutOut();
    tieUp();
    fall();
    return {net, rest, isSleeve};
  }

 private:
  struct Tie {
    int a, b;
    float rest, loose;
  };
  Cut cut;
  Body body;
  Net net;
  vector<V> rest;
  vector<char> isSleeve;
  vector<vector<int>> near;
  vector<vector<Tie>> groups;
  vector<float> weight;

  double alongArm(V p) const { return onArm(body, cut.raised, p)[0]; }
  /** Sleeves are longer on their outside, or they would gape. */
  double sleeveWay(V p) const {
    auto [along, across] = onArm(body, cut.raised, p);
    return along - 0.3 * across;
  }
  double sleeveSide(V p) const { return inSleeve(body, cut, p); }
  double room(V p) const {
    double arm = rise(0.0, 0.08, alongArm(p)) * rise(0.10 * body.wide, 0.16 * body.wide, std::fabs(p.x));
    double trunk = cut.base + (cut.ease - cut.base) * rise(1.41, 1.24, p.z) +
                   cut.flare * rise(1.18, 0.85, p.z) +
                   cut.pad * rise(0.06, 0.15, std::fabs(p.x)) * rise(1.34, 1.42, p.z);
    if (cut.waist > 0) trunk *= 1 - 0.75 * std::exp(-std::pow((p.z - cut.waist) / 0.045, 2));
    return mix(trunk, cut.armEase, arm);
  }

  void cutOut() {
    auto f = [&](V p) { return body(p) - room(p); };
    net = skin(f, cut.fine, {-0.72, -0.30, cut.hem - 0.01}, {0.72, 0.30, 1.60});
    Yoke yoke(body, cut.base);
    auto neck = [&](V p) {
      return p.z > 1.05 && std::fabs(p.x) < 0.2 ? yoke.away(p) - cut.neck(Yoke::turnOf(p)) : 1.0;
    };
    auto sleeveEnd = [&](V p) { return sleeveSide(p) > 0 ? cut.sleeve - sleeveWay(p) : 1.0; };
    auto keep = [&](V p) { return min(min(neck(p), cut.open(p)), sleeveEnd(p)); };
    vector<float> kept(net.at.size());
#pragma omp parallel for schedule(dynamic, 256)
    for (size_t i = 0; i < net.at.size(); i++) kept[i] = keep(net.at[i]);
    Net cloth;
    vector<int> to(net.at.size(), -1);
    for (auto q : net.quads) {
      if (kept[q[0]] + kept[q[1]] + kept[q[2]] + kept[q[3]] <= 0) continue;
      V middle = (net.at[q[0]] + net.at[q[1]] + net.at[q[2]] + net.at[q[3]]) * 0.25;
      if (middle.z < cut.hem) continue;
      for (int& i : q) {
        if (to[i] < 0) to[i] = cloth.at.size(), cloth.at.push_back(net.at[i]);
        i = to[i];
      }
      cloth.quads.push_back(q);
      isSleeve.push_back(sleeveSide(middle) > 0);
    }
    net = cloth;
    // Edges and seams run smoothly, wherever the net's threads lie.
    std::map<std::pair<int, int>, array<int, 2>> edges;
    for (size_t k = 0; k < net.quads.size(); k++)
      for (int i = 0; i < 4; i++) {
        int a = net.quads[k][i], b = net.quads[k][(i + 1) % 4];
        auto& e = edges[{min(a, b), max(a, b)}];
        e[0]++, e[1] += isSleeve[k];
      }
    vector<char> kind(net.at.size());
    for (auto& [e, n] : edges)
      for (int i : {e.first, e.second}) {
        if (n[0] == 1 && net.at[i].z > cut.hem + 0.03)
          kind[i] = 1;
        else if (n[0] == 2 && n[1] == 1 && !kind[i])
          kind[i] = 2;
      }
    auto pull = [&](V p, auto&& line) {
      for (int k = 0; k < 6; k++) {
        double e = 0.001, at = line(p);
        V g = {(line(p + V{e, 0, 0}) - line(p - V{e, 0, 0})) / (2 * e),
               (line(p + V{0, e, 0}) - line(p - V{0, e, 0})) / (2 * e),
               (line(p + V{0, 0, e}) - line(p - V{0, 0, e})) / (2 * e)};
        V n = slope(f, p);
        g = g - n * dot(g, n);
        double l = dot(g, g);
        if (l > 0.05) p = p - g * clamp(at / l, -0.003, 0.003);
        p = p - n * f(p);
      }
      return p;
    };
#pragma omp parallel for schedule(dynamic, 64)
    for (size_t i = 0; i < net.at.size(); i++) {
      if (kind[i] == 1) net.at[i] = pull(net.at[i], keep);
      if (kind[i] == 2) net.at[i] = pull(net.at[i], [&](V p) { return sleeveSide(p); });
    }
    rest = net.at;
    weight.assign(net.at.size(), 1);
    // What is sewn to a collar keeps its place.
    vector<V> held;
    for (auto& [e, n] : edges)
      if (n[0] == 1 && net.at[e.first].z > 1.0 && std::fabs(net.at[e.first].x) < 0.2 &&
          alongArm(net.at[e.first]) < cut.sleeve - 0.03)
        held.push_back(net.at[e.first]), held.push_back(net.at[e.second]);
    for (size_t i = 0; i < net.at.size(); i++)
      for (V& h : held)
        if (len(net.at[i] - h) < 0.009) {
          weight[i] = 0;
          break;
        }
  }

  void tieUp() {
    int count = net.at.size();
    auto& at = net.at;
    auto lengthOf = [&](int a, int b) {
      V d = at[b] - at[a], m = (at[a] + at[b]) * 0.5;
      double l = len(d);
      // Nothing is cut and sewn quite evenly: where there is a little more, it folds.
      double uneven = clamp(0.5 + 0.9 * noise(m.x * 9 + 4, m.z * 7 + (m.y > 0 ? 40 : 0), 41), 0.0, 1.0);
      double more = cut.slack * (0.3 + 1.4 * uneven) * rise(1.46, 1.26, m.z);
      if (m.z < cut.waist) more += 0.10;
      if (sleeveSide(m) > 0) {
        int side = m.x > 0 ? 1 : -1;
        more = cut.slack * 0.8 + cut.longer * std::fabs(dot(d, Body::armWay(side, cut.raised))) / l *
                                     rise(0.02, 0.12, alongArm(m));
      }
      return l * (1 + more);
    };
    vector<Tie> ties;
    std::map<std::pair<int, int>, int> known;
    near.resize(count);
    auto tie = [&](int a, int b, double loose) {
      if (a > b) std::swap(a, b);
      if (known.emplace(std::make_pair(a, b), 1).second)
        ties.push_back({a, b, (float)lengthOf(a, b), (float)loose});
    };
    for (auto& q : net.quads)
      for (int i = 0; i < 4; i++) {
        int a = q[i], b = q[(i + 1) % 4];
        if (std::find(near[a].begin(), near[a].end(), b) == near[a].end())
          near[a].push_back(b), near[b].push_back(a);
        tie(a, b, 1e-7);
      }
    for (auto& q : net.quads) tie(q[0], q[2], 2e-6), tie(q[1], q[3], 2e-6);
    // From neighbour to neighbour, over every place: cloth doesn't like to bend.
    for (int i = 0; i < count; i++)
      for (int a : near[i]) {
        int best = -1;
        double most = -0.6;
        V da = unit(at[a] - at[i]);
        for (int b : near[i]) {
          double c = dot(da, unit(at[b] - at[i]));
          if (b != a && c < most) most = c, best = b;
        }
        if (best >= 0) tie(a, best, cut.bend);
      }
    // Ties that share no place are pulled at once.
    vector<vector<char>> used;
    for (auto& t : ties) {
      size_t g = 0;
      while (g < groups.size() && (used[g][t.a] || used[g][t.b])) g++;
      if (g == groups.size()) groups.emplace_back(), used.emplace_back(count, 0);
      groups[g].push_back(t), used[g][t.a] = used[g][t.b] = 1;
    }
  }

  /** Places that may touch although they don't lie beside each other in the cloth. */
  vector<array<int, 2>> findTouching(double reach) const {
    std::map<array<int, 3>, vector<int>> cells;
    auto cellOf = [&](V p) {
      return array<int, 3>{(int)std::floor(p.x / reach), (int)std::floor(p.y / reach),
                           (int)std::floor(p.z / reach)};
    };
    for (size_t i = 0; i < net.at.size(); i++) cells[cellOf(net.at[i])].push_back(i);
    vector<array<int, 2>> pairs;
    for (auto& [c, list] : cells)
      for (int dx = -1; dx <= 1; dx++)
        for (int dy = -1; dy <= 1; dy++)
          for (int dz = -1; dz <= 1; dz++) {
            auto other = cells.find({c[0] + dx, c[1] + dy, c[2] + dz});
            if (other == cells.end()) continue;
            for (int a : list)
              for (int b : other->second)
                if (a < b && len(net.at[a] - net.at[b]) < reach && len(rest[a] - rest[b]) > 2.5 * cut.fine)
                  pairs.push_back({a, b});
          }
    return pairs;
  }

  void fall() {
    const int sub = 16, hang = cut.frames * 0.45;
    const double dt = 1.0 / 60 / sub, thick = cut.below, apart = cut.fine * 0.75;
    int count = net.at.size();
    auto& at = net.at;
    vector<V> speed(count), old(count), asked(count, {9, 9, 9});
    vector<float> free(count, 0);
    Pose up = body.pose, down = HANGING;
    vector<float> firm(count, 0);
    for (int i = 0; i < count; i++) {
      firm[i] = cut.firm * rise(0.01, -0.04, sleeveSide(rest[i]));
      if (std::fabs(rest[i].z - cut.waist) < cut.fine && sleeveSide(rest[i]) < 0) firm[i] = 0.05;
    }
    bool isFirm = cut.firm > 0 || cut.waist > 0;
    for (int frame = 0; frame < cut.frames; frame++) {
      auto touching = findTouching(apart + 0.006);
      for (int s = 0; s < sub; s++) {
        double t = rise(0, 1, min(1.0, (frame + double(s) / sub) / hang)),
               calm = frame > cut.frames - 25 ? 0.992 : 0.9985;
        body.pose = {mix(up.left, down.left, t), mix(up.right, down.right, t)};
        for (int i = 0; i < count; i++) {
          old[i] = at[i];
          if (!weight[i]) continue;
          speed[i] = (speed[i] + V{0, 0, -9.81 * dt}) * calm;
          at[i] = at[i] + speed[i] * dt;
        }
        for (auto& group : groups) {
          int size = group.size();
          for (int k = 0; k < size; k++) {
            Tie& c = group[k];
            float wa = weight[c.a], wb = weight[c.b];
            if (wa + wb == 0) continue;
            V d = at[c.b] - at[c.a];
            double l = len(d);
            if (l < 1e-9) continue;
            V m = d * ((l - c.rest) / (wa + wb + c.loose / (dt * dt)) / l);
            at[c.a] = at[c.a] + m * wa, at[c.b] = at[c.b] - m * wb;
          }
        }
        if (isFirm)
          for (int i = 0; i < count; i++) at[i] = mix(at[i], rest[i], firm[i]);
        for (auto [a, b] : touching) {
          V d = at[b] - at[a];
          double l = len(d), w = weight[a] + weight[b];
          if (l >= apart || l < 1e-9 || w == 0) continue;
          V m = d * ((apart - l) / l / w * 0.5);
          at[a] = at[a] - m * weight[a], at[b] = at[b] + m * weight[b];
        }
        for (int i = 0; i < count; i++) {
          if (!weight[i]) continue;
          // Far from the body nothing has to be asked again soon; arms come closer by less than this.
          if (len(at[i] - asked[i]) >= free[i]) {
            double d = body(at[i]);
            asked[i] = at[i], free[i] = (d - thick) * 0.5;
            if (d < thick) {
              free[i] = 0;
              V n = slope(body, at[i]);
              at[i] = at[i] + n * (thick - d);
              V step = at[i] - old[i];
              at[i] = at[i] - (step - n * dot(step, n)) * cut.rub;
            }
          } else
            free[i] -= 0.55 * dt;
          speed[i] = (at[i] - old[i]) * (1 / dt);
          double v = len(speed[i]);
          if (v > 3) speed[i] = speed[i] * (3 / v);
        }
      }
    }
  }
};
