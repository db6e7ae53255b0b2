// Sews the garments of this wardrobe and takes their pictures: `garments FOLDER NAME… [draft]`.
#include <sys/stat.h>
#include "picture.h"
#include "tailor.h"

static vector<Surface> knit() {
  Cut cut;
  cut.neck = [](double t) { return 0.012 + 0.010 * rise(1.6, 0, sideOf(t)); };
  cut.slack = 0.06, cut.longer = 0.2, cut.bend = 4e-7, cut.ease = 0.032, cut.armhole = 0.19;
  Sewn s(cut, {Part::cloth, Weave::knit});
  auto seam = [&](double t) { return cut.neck(t) + 0.003; };
  s.add(band(s.yoke, [&](double t) { return seam(t) - 0.028; }, seam, 0.0035, {Part::third, Weave::rib}));
  return s.all;
}

static vector<Surface> shirt() {
  Cut cut;
  // The first button is open.
  auto edge = [](double t) { return 0.002 + 0.062 * clamp(1 - sideOf(t) / 0.36, 0.0, 1.0); };
  cut.neck = edge;
  cut.slack = 0.05, cut.longer = 0.26, cut.bend = 3e-6, cut.ease = 0.026, cut.armhole = 0.185,
  cut.fine = 0.0062;
  Stuff cotton{Part::cloth, Weave::cotton};
  Sewn s(cut, cotton);
  for (auto& line : {Line{{0.154, 1.235}, {0.134, 1.318}, {0.086, 1.404}},
                     Line{{0.112, 1.190}, {0.100, 1.290}, {0.060, 1.375}},
                     Line{{-0.155, 1.230}, {-0.138, 1.305}, {-0.102, 1.388}},
                     Line{{-0.122, 1.200}, {-0.104, 1.300}, {-0.056, 1.392}}})
    s.fold(bend(line), 0.0042, 0.0115);
  s.lay({{-0.0155, 0.72},
         {0.0155, 0.72},
         {0.0155, 1.425},
         {0.0125, 1.418},
         {0, 1.3855},
         {-0.0125, 1.418},
         {-0.0155, 1.425}},
        cotton, {.seam = 0.0045});
  for (double z = 1.352; z > 0.75; z -= 0.087) button(s.all, s.front, 0.0005, z);
  hem(s.all, s.all[0], 0.0014,
      [](V p, V) { return p.z > 1.36 && p.z < 1.432 && std::fabs(p.x) < 0.04 && p.y < 0; });
  collar(s.all, s.body, s.yoke, s.front,
         {.gap = 0.31, .point = 0.78, .front = 0.070, .isClosed = false, .base = edge, .spread = 0.5},
         cotton);
  return s.all;
}

/** What shows of a shirt in the opening of a jacket. */
static void wearShirt(Sewn& s, bool hasTie) {
  Yoke yoke(s.body, 0.006);
  Stuff cotton{Part::second, Weave::cotton, 0, 0.86};
  auto f = [&](V p) { return s.body(p) - 0.008; };
  Net net = skin(f, 0.006, {-0.16, -0.25, 0.95}, {0.16, 0.12, 1.54});
  Surface shirt;
  shirt.stuff = cotton;
  for (V p : net.at) shirt.add(p, {p.x, p.z, 1});
  for (auto& q : net.quads)
    if (yoke.away(net.at[q[0]]) > 0 &&
        std::fabs(net.at[q[0]].x) < 0.03 + 0.2 * max(0.0, net.at[q[0]].z - 1.05))
      shirt.quads.push_back(q);
  soften(shirt, 2);
  vector<Surface> below{shirt, s.all[1]};
  Front front(below);
  Front plain = front;
  below.push_back(lay(front, box(-0.0155, 0.96, 0.0155, 1.441), cotton, {.seam = 0.0045}));
  if (hasTie) {
    Stuff silk{Part::third, Weave::silk, 0.15};
    below.push_back(lay(plain,
                        Line{{-0.011, 1.415}, {0.011, 1.415}} +
                            bend({{0.020, 1.34}, {0.031, 1.20}, {0.040, 1.00}}) +
                            bend({{-0.040, 1.00}, {-0.031, 1.20}, {-0.020, 1.34}}),
                        silk, {.thick = 0.004, .lift = 0.0055, .soft = 0.007, .turn = 0.8}));
    below.push_back(lay(plain, {{-0.024, 1.460}, {0.024, 1.460}, {0.0140, 1.408}, {-0.0130, 1.406}}, silk,
                        {.thick = 0.008,
                         .lift = 0.003,
                         .soft = 0.010,
                         .off = [](double, double z) { return 0.011 * rise(1.42, 1.455, z); },
                         .turn = -0.5}));
    front = plain;
  } else
    for (double z = 1.362; z > 0.98; z -= 0.087)
      button(below, front, 0.0005, z, 0.0054, 0.002, {Part::second, Weave::plain, 0.2});
  collar(below, s.body, yoke, front, {.front = 0.072, .off = 0.0105}, cotton);
  for (size_t i = 0; i < below.size(); i++)
    if (i != 1) s.add(below[i]);
}

static vector<Surface> jacket(bool hasTie) {
  const double low = 1.075;
  Cut cut;
  cut.base = 0.013;
  cut.neck = [](double) { return 0.004; };
  // Its opening ends at the upper button; the lapels cover its edges.
  cut.open = [=](V p) {
    return p.y > 0.03 ? 1 : std::fabs(p.x) - (p.z - low + 0.022) * 0.2 * rise(0.03, -0.01, p.y);
  };
  cut.raised = 0.75, cut.slack = 0, cut.longer = 0.13, cut.bend = 1e-7, cut.ease = 0.026, cut.armEase = 0.019,
  cut.armhole = 0.188, cut.fine = 0.0072, cut.firm = 0.004, cut.below = 0.011, cut.pad = 0.008;
  Stuff serge{Part::cloth, Weave::serge};
  Sewn s(cut, serge);
  wearShirt(s, hasTie);
  s.front = Front(s.all, 8);
  // Its left front lies on the right one.
  s.lay(Line{{-0.013, low + 0.01}, {-0.014, 0.90}} + bend({{-0.013, 0.90}, {-0.002, 0.83}, {0.030, 0.76}}) +
            Line{{0.13, 0.76}, {0.13, 1.30}, {0.112, 1.30}} +
            bend({{0.112, 1.30}, {0.086, 1.21}, {0.046, 1.124}, {0.014, low + 0.01}}),
        serge, {.thick = 0.0022, .lift = 0.0012, .soft = 0.003, .off = [](double x, double) {
                  return -0.0050 * clamp((x + 0.01) / 0.11, 0.0, 1.0);
                }});
  // Lapels are stiff: their edges run calmly over the folds below, from every side.
  Front ironed(s.all, 26, 10, 40);
  for (int side : {1, -1}) {
    auto onSide = [&](Line line) { return side > 0 ? line : mirror(line); };
    Line roll =
        bend({{0.004, low}, {0.022, 1.17}, {0.043, 1.29}, {0.058, 1.385}, {0.0665, 1.440}, {0.070, 1.468}});
    auto rolled = [=](double x, double z) {
      return 0.007 * rise(0.035, 0.0, awayFrom(roll, x * side, z, false));
    };
    Line lower;
    for (auto& p : roll)
      if (p[1] < 1.412) lower.push_back(p);
    Line outline = lower + Line{{0.061, 1.415}, {0.088, 1.410}, {0.094, 1.398}, {0.1260, 1.395}} +
                   bend({{0.1260, 1.395}, {0.119, 1.32}, {0.093, 1.21}, {0.053, 1.120}, {0.022, 1.078}});
    s.add(::lay(ironed, onSide(outline), serge,
                {.thick = 0.0026, .lift = 0.0042, .isFree = true, .soft = 0.0030, .off = rolled}));
    s.front.cover(s.all.back());
  }
  // Its collar goes around the neck over that of the shirt, and comes down flat to the lapels.
  collar(s.all, s.body, s.yoke, s.front,
         {.gap = 1.0,
          .point = 1.001,
          .front = 0.040,
          .back = 0.042,
          .stand = 0.014,
          .standBack = 0.020,
          .isClosed = false,
          .base = [](double t) { return 0.010 + 0.036 * clamp((1.4 - sideOf(t)) / 0.9, 0.0, 1.0); },
          .loose = 0.010,
          .spread = 0.7,
          .seam = 0,
          .thick = 0.0016,
          .off = 0.0155},
         serge);
  Front pressed(s.all, 11, 9);
  for (int side : {1, -1}) {
    Line piece = bend({{0.0605, 1.413}, {0.0685, 1.434}, {0.0800, 1.457}, {0.0935, 1.482}}) +
                 bend({{0.1275, 1.468}, {0.1225, 1.448}, {0.113, 1.426}, {0.0985, 1.4035}});
    s.add(::lay(pressed, side > 0 ? piece : mirror(piece), serge,
                {.thick = 0.0026, .lift = 0.0012, .isFree = true, .soft = 0.003, .off = [](double, double z) {
                   return -0.0120 * rise(1.455, 1.484, z);
                 }}));
  }
  // A welt on the breast, and what looks out of it.
  Line welt{{0.113, 1.236}, {0.188, 1.244}, {0.188, 1.266}, {0.113, 1.258}};
  if (hasTie)
    s.lay(Line{{0.119, 1.248}, {0.183, 1.254}} +
              bend({{0.1825, 1.2785}, {0.161, 1.2775}, {0.138, 1.2725}, {0.1195, 1.2715}}),
          {Part::second, Weave::silk}, {.thick = 0.0030, .lift = 0.0010, .soft = 0.005});
  s.lay(welt, serge, {.thick = 0.0016, .lift = 0.0010, .soft = 0.0018, .seam = 0});
  for (double z : {low - 0.012, low - 0.112}) button(s.all, s.front, 0.006, z, 0.0095, 0.0032);
  return s.all;
}
static vector<Surface> blazer() { return jacket(false); }
static vector<Surface> suit() { return jacket(true); }

static vector<Surface> duffel() {
  Cut cut;
  cut.base = 0.014;
  cut.neck = [](double) { return 0.006; };
  cut.raised = 0.85, cut.slack = 0.05, cut.longer = 0.15, cut.bend = 1e-7, cut.ease = 0.040,
  cut.armEase = 0.026, cut.armhole = 0.196, cut.fine = 0.0080;
  Stuff wool{Part::cloth, Weave::wool}, horn{Part::third, Weave::plain, 0.3},
      leather{Part::third, Weave::plain, 0.1, 0.8};
  Sewn s(cut, wool);
  s.front = Front(s.all, 8);
  s.lay(box(-0.034, 0.72, 0.040, 1.45), wool, {.thick = 0.003, .lift = 0.001, .soft = 0.004, .seam = 0.007});
  for (double z : {1.345, 1.235, 1.125, 1.015, 0.905}) {
    for (int side : {-1, 1}) {
      double x = side * 0.066;
      s.lay(box(x - 0.013, z - 0.017, x + 0.013, z + 0.017), leather,
            {.thick = 0.0018, .soft = 0.0025, .seam = 0.0035});
      for (double up : {-0.006, 0.006})
        s.cord(bend({{x - side * 0.006, z + up},
                     {side * 0.040, z + up * 1.1},
                     {side * 0.020, z + up * 0.8},
                     {-side * 0.003, z + up * 0.4}}),
               0.0021, leather);
    }
    double y = min({s.front.at(-0.022, z), s.front.at(0, z), s.front.at(0.022, z)}) - 0.005;
    s.add(bead({-0.022, y + 0.001, z - 0.002}, {0.022, y, z + 0.002}, 0.0072, horn));
  }
  // The hood lies on the shoulders.
  s.add(hood(s.yoke, 0.013, 0.027, wool));
  return s.all;
}

static vector<Surface> raincoat() {
  Cut cut;
  cut.base = 0.012;
  cut.neck = [](double) { return 0.005; };
  cut.raised = 0.85, cut.slack = 0.06, cut.longer = 0.18, cut.bend = 3e-8, cut.ease = 0.040,
  cut.armEase = 0.026, cut.armhole = 0.196, cut.fine = 0.0078;
  Stuff oilcloth{Part::cloth, Weave::silk, 1}, steel{Part::third, Weave::plain, 0.8};
  Sewn s(cut, oilcloth);
  s.front = Front(s.all, 12);
  s.lay(box(-0.030, 0.72, 0.034, 1.445), oilcloth,
        {.thick = 0.0022, .lift = 0.0010, .soft = 0.0025, .seam = 0.005});
  for (double z = 1.345; z > 0.75; z -= 0.105) button(s.all, s.front, 0.002, z, 0.0068, 0.003, steel, false);
  collar(s.all, s.body, s.yoke, s.front,
         {.gap = 0.06,
          .point = 0.78,
          .front = 0.088,
          .back = 0.060,
          .stand = 0.028,
          .standBack = 0.034,
          .loose = 0.009,
          .spread = 0.6,
          .seam = 0.006,
          .thick = 0.0017,
          .roll = 0.005,
          .off = 0.018},
         oilcloth);
  return s.all;
}

static vector<Surface> dress() {
  Cut cut;
  cut.isFemale = true;
  cut.neck = [](double t) { return 0.020 + 0.012 * rise(1.5, 0, sideOf(t)); };
  cut.waist = 1.105, cut.raised = 0.9, cut.sleeve = 0.26, cut.slack = 0.04, cut.longer = 0.05,
  cut.bend = 3e-6, cut.ease = 0.014, cut.armEase = 0.016, cut.flare = 0.06, cut.armhole = 0.176,
  cut.fine = 0.0060;
  Stuff cloth{Part::cloth, Weave::jersey};
  Sewn s(cut, cloth);
  s.add(band(
      s.yoke, [&](double t) { return cut.neck(t) - 0.006; }, [&](double t) { return cut.neck(t) + 0.007; },
      0.0020, cloth));
  hem(s.all, s.all[0], 0.0014, [](V, V woven) { return woven.z < -0.012; });
  return s.all;
}

static vector<Surface> tunic() {
  Cut cut;
  cut.neck = [](double) { return 0.002; };
  cut.slack = 0.06, cut.longer = 0.18, cut.bend = 3e-6, cut.ease = 0.026, cut.armhole = 0.186,
  cut.fine = 0.0064;
  Stuff silk{Part::cloth, Weave::silk, 0.35}, trim{Part::third, Weave::silk, 0.3};
  Sewn s(cut, silk);
  // It closes from the neck to below the arm, and down the side.
  Line edge = bend({{0.000, 1.437},
                    {-0.020, 1.412},
                    {-0.060, 1.388},
                    {-0.105, 1.365},
                    {-0.137, 1.320},
                    {-0.150, 1.25},
                    {-0.155, 1.10},
                    {-0.158, 0.80}},
                   24);
  s.cord(edge, 0.0022, trim);
  for (double at : {0.020, 0.075, 0.135}) {
    double run = 0;
    for (size_t i = 1; i < edge.size(); i++) {
      Point a = edge[i - 1], b = edge[i];
      double step = std::hypot(b[0] - a[0], b[1] - a[1]);
      if (run <= at && run + step > at) {
        double dx = (b[1] - a[1]) / step, dz = -(b[0] - a[0]) / step, x = b[0], z = b[1];
        for (int side : {-1, 1})
          for (double up : {-1.0, 1.0})
            s.cord(bend({{x + side * dx * 0.003, z + side * dz * 0.003},
                         {x + side * dx * 0.014 - dz * up * 0.003, z + side * dz * 0.014 + dx * up * 0.003},
                         {x + side * dx * 0.026, z + side * dz * 0.026}}),
                   0.0016, trim);
        double y = s.front.at(x, z) - 0.005;
        s.add(bead({x, y, z}, {x + 0.0001, y, z}, 0.0052, trim));
      }
      run += step;
    }
  }
  // A narrow collar that stands; its ends are round.
  auto top = [](double t) { return -0.034 * std::sqrt(clamp((sideOf(t) - 0.06) / 0.16, 0.0, 1.0)) + 0.001; };
  s.add(band(
      s.yoke, top, [](double) { return 0.003; }, 0.0026, silk, 0.002));
  return s.all;
}

static vector<Surface> tee() {
  Cut cut;
  cut.neck = [](double t) { return 0.018 + 0.018 * rise(1.6, 0, sideOf(t)); };
  cut.sleeve = 0.235, cut.slack = 0.045, cut.longer = 0.05, cut.bend = 2e-6, cut.ease = 0.028,
  cut.armEase = 0.024, cut.armhole = 0.192, cut.fine = 0.0062;
  Stuff jersey{Part::cloth, Weave::jersey, 0.12};
  Sewn s(cut, jersey);
  auto seam = [&](double t) { return cut.neck(t) + 0.005; };
  s.add(band(s.yoke, [&](double t) { return seam(t) - 0.020; }, seam, 0.0018,
             {Part::third, Weave::jersey, 0.1}));
  // Its cuffs are of the collar's colour.
  Surface cuffs = cutOff(s.all[0], {Part::third, Weave::jersey, 0.1}, [](V woven) { return woven.z < 0; });
  hem(s.all, cuffs, 0.0015, [](V, V woven) { return woven.z < -0.012; });
  s.add(cuffs);
  return s.all;
}

/** Around the neck of a plain jumper, with both ends on the chest. */
static vector<Surface> scarf() {
  Cut cut;
  cut.neck = [](double t) { return 0.012 + 0.010 * rise(1.6, 0, sideOf(t)); };
  cut.slack = 0.06, cut.longer = 0.2, cut.bend = 4e-7, cut.ease = 0.032, cut.armhole = 0.19;
  Sewn s(cut, {Part::second, Weave::knit});
  s.front = Front(s.all, 8);
  Stuff cotton{Part::cloth, Weave::cotton};
  s.lay({{-0.004, 1.452}, {0.050, 1.452}, {0.082, 1.10}, {0.014, 1.09}}, cotton,
        {.thick = 0.0045, .lift = 0.002, .soft = 0.008, .seam = 0.006});
  s.lay({{-0.046, 1.452}, {0.020, 1.452}, {0.002, 1.02}, {-0.072, 1.03}}, cotton,
        {.thick = 0.0045, .lift = 0.005, .soft = 0.008, .seam = 0.006});
  s.add(hood(s.yoke, 0.016, 0.020, cotton));
  return s.all;
}

/** How far whoever wears it looks aside in each picture, in radians. */
static const std::pair<string, double> VIEWS[] = {{"", 0}, {"-half", 0.30}, {"-side", 0.62}};

int main(int count, char** words) {
  const std::map<string, vector<Surface> (*)()> garments = {
      {"knit", knit},         {"shirt", shirt}, {"blazer", blazer}, {"suit", suit}, {"duffel", duffel},
      {"raincoat", raincoat}, {"dress", dress}, {"tunic", tunic},   {"tee", tee},
      {"scarf", scarf}};
  vector<string> names(words + 1, words + count);
  bool isDraft = !names.empty() && names.back() == "draft";
  if (isDraft) names.pop_back();
  if (names.size() < 2) return fprintf(stderr, "garments FOLDER NAME... [draft]\n"), 1;
  folder = names[0];
  mkdir(folder.c_str(), 0755);
  for (size_t i = 1; i < names.size(); i++) {
    auto garment = garments.find(names[i]);
    if (garment == garments.end()) return fprintf(stderr, "There is no %s.\n", names[i].c_str()), 1;
    auto sewn = garment->second();
    for (auto [view, turn] : VIEWS)
      Camera(sewn, turn).take(folder + "/" + names[i] + view + ".planes", isDraft ? 2 : 7);
  }
}
