#include "art/Drawings.h"

namespace lumaro {

namespace {

constexpr Color kEdge = Rgb(0x22123a), kWhite{1, 1, 1, 1};

// Lays sheets on a turned square of a picture, as if it were a picture of its own.
class Part {
 public:
  Part(Sheets& sheets, Vec2 middle, float size, float turn)
      : sheets(sheets), middle(middle), size(size), sine(std::sin(turn)), cosine(std::cos(turn)) {}

  void Lay(const Figure& figure, Color color) const {
    sheets.Lay([&](Vec2 at) { return figure(Within(at)) * size; }, color);
  }
  void Lay(const Figure& figure, Color top, Color bottom, float from, float to) const {
    sheets.Lay(
        [&](Vec2 at) { return figure(Within(at)) * size; },
        [&](Vec2 at) { return Mixed(top, bottom, std::clamp((Within(at).y - from) / (to - from), 0.0f, 1.0f)); });
  }
  // The dark edge around the whole thing. It never gets thinner than a pixel.
  void LayEdge(const Figure& whole) const { Lay(Grown(whole, std::max(.035f, 1.1f * sheets.Pixel() / size)), kEdge); }

 private:
  Vec2 Within(Vec2 at) const {
    const Vec2 from = (at - middle) * (1 / size);
    return {.5f + from.x * cosine + from.y * sine, .5f + from.y * cosine - from.x * sine};
  }

  Sheets& sheets;
  const Vec2 middle;
  const float size, sine, cosine;
};

void DrawCoin(const Part& on) {
  const Figure face = Flower({.5f, .475f}, .4f), side = Flower({.5f, .525f}, .4f);
  on.LayEdge(Joined({face, side}));
  on.Lay(side, Rgb(0xc76a1e));
  on.Lay(face, light::kLamp, light::kLampEdge, .1f, .95f);
  on.Lay(Flower({.5f, .475f}, .315f), Rgb(0xd98a30));
  on.Lay(Flower({.5f, .485f}, .3f), light::kLampCore, light::kLamp, .15f, .7f);
  on.Lay(Rounded({.5f, .475f}, {.2f, .2f}, .015f, .7854f), Rgb(0x8a3d14));
  on.Lay(Rounded({.5f, .49f}, {.17f, .17f}, .015f, .7854f), Rgb(0xb55a1c));
}

void DrawGem(const Part& on) {
  const auto facet = [](std::vector<Vec2> corners) {
    for (Vec2& at : corners) at = Vec2{.5f, .485f} + at * .9f;
    return Convex(std::move(corners));
  };
  const Figure whole = facet({{-.28f, -.4f}, {.28f, -.4f}, {.5f, -.12f}, {0, .46f}, {-.5f, -.12f}});
  on.LayEdge(whole);
  on.Lay(whole, light::kMoonEdge);
  on.Lay(facet({{.2f, -.12f}, {.5f, -.12f}, {0, .46f}}), Shaded(light::kMoonEdge, .72f));
  on.Lay(facet({{-.28f, -.4f}, {.28f, -.4f}, {.5f, -.12f}, {-.5f, -.12f}}), light::kMoon);
  on.Lay(facet({{.28f, -.4f}, {.5f, -.12f}, {.2f, -.12f}}), Mixed(light::kMoon, light::kMoonEdge, .45f));
  on.Lay(facet({{-.2f, -.12f}, {.2f, -.12f}, {0, .46f}}), Mixed(light::kMoon, light::kMoonEdge, .35f));
  on.Lay(facet({{-.1f, -.4f}, {.1f, -.4f}, {.2f, -.12f}, {-.2f, -.12f}}), light::kMoonCore);
}

// Folded along each ray: one half is lit, the other one lies in the shade.
void DrawStar(const Part& on) {
  constexpr Vec2 kMiddle{.5f, .53f};
  const Figure star = Rays(kMiddle, 5, .48f, .225f);
  on.LayEdge(star);
  on.Lay(star, Rgb(0xfff6dc));
  constexpr float kTurn = 6.2831853f;
  for (int ray = 0; ray < 5; ++ray) {
    const auto at = [&](float turn, float radius) {
      const float angle = kTurn * (static_cast<float>(ray) + turn) / 5;
      return kMiddle + Vec2{std::sin(angle), -std::cos(angle)} * radius;
    };
    on.Lay(Shared(star, Convex({at(0, 0), at(0, .5f), at(.5f, .24f)})), Rgb(0xf5bd62));
  }
}

void DrawPaperLantern(const Part& on) {
  const Figure body = Oval({.5f, .48f}, {.39f, .31f});
  const Figure top = Rounded({.5f, .17f}, {.3f, .08f}, .02f), bottom = Rounded({.5f, .79f}, {.3f, .08f}, .02f);
  const Figure hook = Rounded({.5f, .09f}, {.05f, .14f}, .02f), tassel = Rounded({.5f, .88f}, {.07f, .16f}, .025f);
  on.LayEdge(Joined({body, top, bottom, hook, tassel}));
  on.Lay(Joined({hook, tassel}), light::kBad);
  on.Lay(body, Rgb(0xffb64f), Rgb(0xe8682c), .18f, .8f);
  on.Lay(Oval({.5f, .48f}, {.25f, .3f}), Rgb(0xffd887));
  on.Lay(Oval({.5f, .49f}, {.12f, .22f}), light::kLampCore);
  for (float y : {.33f, .48f, .63f}) on.Lay(Shared(body, Rounded({.5f, y}, {1, .022f}, 0)), Rgb(0xc9541f, .6f));
  on.Lay(Joined({top, bottom}), Rgb(0x7a2433));
}

void DrawBoost(const Part& on) {
  const Figure head = Convex({{.5f, .07f}, {.91f, .5f}, {.09f, .5f}}), shaft = Rounded({.5f, .66f}, {.32f, .46f}, .02f);
  const Figure arrow = Joined({head, shaft});
  on.LayEdge(arrow);
  on.Lay(arrow, Rgb(0xb4f5d6), light::kGood, .1f, .7f);
  on.Lay(Shared(arrow, Rounded({1, .5f}, {1, 1}, 0)), Rgb(0x3fa27f));
}

void DrawTicket(const Part& on) {
  const auto turned = [](Vec2 middle, Vec2 size, float radius) {
    constexpr float kTurn = -.22f;
    const Vec2 from = middle - Vec2{.5f, .5f};
    return Rounded(Vec2{.5f, .5f} + Vec2{from.x * std::cos(kTurn) - from.y * std::sin(kTurn),
                                         from.x * std::sin(kTurn) + from.y * std::cos(kTurn)},
                   size, radius, kTurn);
  };
  const Figure notches = Joined({turned({.05f, .5f}, {.17f, .17f}, .085f), turned({.95f, .5f}, {.17f, .17f}, .085f)});
  const Figure ticket = Without(turned({.5f, .5f}, {.9f, .52f}, .05f), notches);
  const Figure stub = Shared(ticket, turned({.86f, .5f}, {.3f, .6f}, 0));
  on.LayEdge(ticket);
  on.Lay(ticket, light::kLampCore, Rgb(0xf3d9a6), .25f, .75f);
  on.Lay(stub, Rgb(0xf07a56), Rgb(0xc53829), .2f, .7f);
  for (float y : {.31f, .42f, .53f, .64f}) on.Lay(turned({.71f, y + .025f}, {.035f, .055f}, .017f), Rgb(0x840e35));
  const Figure star = Rays({.39f, .535f}, 5, .17f, .075f, -.22f);
  on.Lay(star, Rgb(0xc53829));
}

void DrawPennant(const Part& on) {
  const Figure pole = Rounded({.17f, .53f}, {.08f, .84f}, .03f), knob = Flower({.17f, .1f}, .075f);
  // The cloth ends in two points.
  const Figure upper = Convex({{.2f, .16f}, {.94f, .16f}, {.74f, .39f}, {.2f, .39f}});
  const Figure lower = Convex({{.2f, .38f}, {.74f, .38f}, {.94f, .62f}, {.2f, .62f}});
  const Figure cloth = Joined({upper, lower});
  on.LayEdge(Joined({pole, knob, cloth}));
  on.Lay(pole, Rgb(0xe9a35a), Rgb(0xa8562a), .1f, .95f);
  on.Lay(upper, Rgb(0xa9f5d2));
  on.Lay(lower, Rgb(0x4fbd95));
  on.Lay(Shared(cloth, Rounded({.24f, .4f}, {.1f, .6f}, 0)), Rgb(0x2f8a6c));
  on.Lay(knob, light::kLamp);
}

void DrawHeart(const Part& on) {
  const auto heart = [](float grow) {
    const float side = .47f + grow;
    const float out = side * .3536f;
    return Joined({Rounded({.5f, .53f}, {side, side}, .02f, .7854f), Flower({.5f - out, .53f - out}, side / 2),
                   Flower({.5f + out, .53f - out}, side / 2)});
  };
  on.LayEdge(heart(0));
  on.Lay(heart(0), Rgb(0xff8a6a), Rgb(0xd93a35), .15f, .85f);
  on.Lay(Oval({.34f, .31f}, {.09f, .065f}), Rgb(0xffe1d0));
}

// The pass of a season: a golden card with a pennant, on a ribbon.
void DrawPass(const Part& on) {
  const Figure ribbon = Shared(
      Joined({Rounded({.36f, .14f}, {.1f, .34f}, 0, -.42f), Rounded({.64f, .14f}, {.1f, .34f}, 0, .42f)}),
      Rounded({.5f, .5f}, {1, .94f}, 0));
  const Figure card = Rounded({.5f, .6f}, {.66f, .68f}, .08f);
  const Figure slot = Rounded({.5f, .32f}, {.16f, .05f}, .025f);
  on.LayEdge(Joined({ribbon, card}));
  on.Lay(ribbon, light::kGood, Rgb(0x2f8a6c), 0, .3f);
  on.Lay(card, light::kLampCore, light::kLampEdge, .25f, .98f);
  on.Lay(Rounded({.5f, .6f}, {.57f, .59f}, .05f), Rgb(0xd98a30));
  on.Lay(Rounded({.5f, .6f}, {.54f, .56f}, .04f), Rgb(0xffe9b4), light::kLamp, .3f, .9f);
  on.Lay(slot, Rgb(0x8a3d14));
  on.Lay(Rounded({.4f, .64f}, {.035f, .38f}, .01f), Rgb(0x8a3d14));
  on.Lay(Joined({Convex({{.41f, .46f}, {.7f, .46f}, {.62f, .55f}, {.41f, .55f}}),
                 Convex({{.41f, .545f}, {.62f, .545f}, {.7f, .64f}, {.41f, .64f}})}),
         Rgb(0xc53829), Rgb(0x840e35), .46f, .64f);
}

void DrawTrophy(const Part& on) {
  const auto handle = [](float x) { return Without(Flower({x, .29f}, .17f), Flower({x, .29f}, .1f)); };
  const Figure handles = Joined({handle(.24f), handle(.76f)});
  const Figure cup = Joined({Rounded({.5f, .13f}, {.56f, .1f}, .04f), Rounded({.5f, .28f}, {.48f, .3f}, .03f),
                             Shared(Oval({.5f, .4f}, {.24f, .23f}), Rounded({.5f, .7f}, {1, .62f}, 0))});
  const Figure stem = Rounded({.5f, .7f}, {.1f, .2f}, .02f);
  const Figure foot = Joined({Rounded({.5f, .81f}, {.3f, .08f}, .03f), Rounded({.5f, .89f}, {.46f, .11f}, .03f)});
  on.LayEdge(Joined({handles, cup, stem, foot}));
  on.Lay(handles, Rgb(0xd98a30));
  on.Lay(stem, Rgb(0xc76a1e));
  on.Lay(cup, light::kLampCore, light::kLampEdge, .1f, .66f);
  on.Lay(Shared(cup, Rounded({.88f, .4f}, {.5f, .9f}, 0)), Rgb(0xd98a30, .45f));
  on.Lay(Rounded({.5f, .195f}, {.48f, .03f}, 0), Rgb(0xd98a30, .7f));
  on.Lay(Rays({.5f, .36f}, 5, .13f, .058f), Rgb(0xc53829));
  on.Lay(foot, Rgb(0xb5389a), Rgb(0x6b1d7b), .77f, .95f);
}

// Time in which songs cost nothing: a watch that says "play".
void DrawWatch(const Part& on) {
  const Figure crown = Joined({Rounded({.5f, .09f}, {.2f, .09f}, .03f), Rounded({.5f, .15f}, {.1f, .12f}, 0)});
  const Figure buttons =
      Joined({Rounded({.2f, .23f}, {.13f, .08f}, .03f, -.7854f), Rounded({.8f, .23f}, {.13f, .08f}, .03f, .7854f)});
  const Figure whole = Flower({.5f, .56f}, .39f);
  on.LayEdge(Joined({crown, buttons, whole}));
  on.Lay(Joined({crown, buttons}), Rgb(0xd98a30));
  on.Lay(whole, light::kGood, Rgb(0x2f8a6c), .2f, .95f);
  on.Lay(Flower({.5f, .56f}, .305f), Rgb(0x1f6650));
  on.Lay(Flower({.5f, .565f}, .29f), light::kLampCore, light::kLamp, .3f, .85f);
  constexpr int kHours = 12;
  for (int hour = 0; hour < kHours; ++hour) {
    const float angle = 6.2831853f * static_cast<float>(hour) / kHours;
    on.Lay(Oval(Vec2{.5f, .565f} + Vec2{std::sin(angle), std::cos(angle)} * .24f, {.016f, .016f}), Rgb(0xb55a1c));
  }
  on.Lay(Convex({{.43f, .42f}, {.66f, .565f}, {.43f, .71f}}), Rgb(0x8a3d14));
}

// The needle of a wheel. It points down.
void DrawPointer(const Part& on) {
  const Figure needle = Joined({Flower({.5f, .3f}, .24f), Convex({{.265f, .34f}, {.735f, .34f}, {.5f, .95f}})});
  on.LayEdge(needle);
  on.Lay(needle, light::kLampCore, light::kLampEdge, .05f, .9f);
  on.Lay(Shared(needle, Rounded({1, .5f}, {1, 1}, 0)), Rgb(0xd98a30, .55f));
  on.Lay(Flower({.5f, .3f}, .1f), Rgb(0x8a3d14));
}

// ---- The grades

void DrawSpark(const Part& on) {
  const Figure large = Rays({.45f, .55f}, 4, .43f, .15f), small = Rays({.8f, .2f}, 4, .18f, .065f);
  const Figure both = Joined({large, small});
  on.LayEdge(both);
  on.Lay(both, Rgb(0xff8a5c), Rgb(0xe0452f), .1f, .95f);
  on.Lay(Rays({.45f, .55f}, 4, .27f, .095f), Rgb(0xffe3c0));
}

void DrawFlame(const Part& on, Vec2 foot, float height, Color outer, Color inner) {
  const auto flame = [&](float size) {
    const float radius = height * .3f * size;
    const Vec2 belly = foot - Vec2{0, height * .3f};
    const float tip = belly.y - height * .68f * size;
    return Joined(
        {Flower(belly, radius),
         Convex({{belly.x, tip},
                 {belly.x + radius * .93f, belly.y - radius * .36f},
                 {belly.x - radius * .93f, belly.y - radius * .36f}})});
  };
  on.Lay(flame(1), outer);
  on.Lay(flame(.55f), inner);
}

void DrawCandle(const Part& on) {
  const Figure wax = Rounded({.45f, .62f}, {.27f, .46f}, .03f), dish = Rounded({.45f, .88f}, {.66f, .11f}, .05f);
  const Figure ring = Without(Flower({.84f, .8f}, .12f), Flower({.84f, .8f}, .055f));
  const Figure flame = Joined({Flower({.45f, .26f}, .12f), Convex({{.45f, .02f}, {.56f, .22f}, {.34f, .22f}})});
  on.LayEdge(Joined({wax, dish, ring, flame}));
  on.Lay(Joined({dish, ring}), Rgb(0xb07ad8), Rgb(0x6b3d9e), .7f, .95f);
  on.Lay(wax, Rgb(0xfff6e4), Rgb(0xd8b8e0), .38f, .9f);
  on.Lay(Rounded({.36f, .5f}, {.09f, .2f}, .045f), kWhite);
  DrawFlame(on, {.45f, .38f}, .36f, Rgb(0xffb03c), light::kLampCore);
}

void DrawLantern(const Part& on) {
  const Figure handle = Without(Flower({.5f, .24f}, .2f), Flower({.5f, .24f}, .135f));
  const Figure roof = Convex({{.36f, .2f}, {.64f, .2f}, {.84f, .37f}, {.16f, .37f}});
  const Figure glass = Convex({{.2f, .36f}, {.8f, .36f}, {.74f, .84f}, {.26f, .84f}});
  const Figure foot = Rounded({.5f, .88f}, {.64f, .11f}, .03f);
  on.LayEdge(Joined({handle, roof, glass, foot}));
  on.Lay(handle, Rgb(0x2f8a6c));
  on.Lay(glass, Rgb(0xffd887), Rgb(0xf59a3c), .36f, .85f);
  DrawFlame(on, {.5f, .8f}, .4f, light::kLampCore, kWhite);
  on.Lay(Joined({Rounded({.245f, .6f}, {.06f, .5f}, .01f, -.12f), Rounded({.755f, .6f}, {.06f, .5f}, .01f, .12f)}),
         Rgb(0x2a7a62));
  on.Lay(Joined({roof, foot}), Rgb(0x8ce8c2), Rgb(0x2f8a6c), .2f, .95f);
}

void DrawBeacon(const Part& on) {
  const Figure beams =
      Joined({Convex({{.5f, .24f}, {.5f, .3f}, {.02f, .44f}, {.02f, .1f}}),
              Convex({{.5f, .24f}, {.98f, .1f}, {.98f, .44f}, {.5f, .3f}})});
  const Figure tower = Convex({{.39f, .38f}, {.61f, .38f}, {.7f, .94f}, {.3f, .94f}});
  const Figure lamp = Rounded({.5f, .28f}, {.2f, .2f}, .02f), roof = Convex({{.5f, .03f}, {.66f, .19f}, {.34f, .19f}});
  const Figure deck = Rounded({.5f, .39f}, {.34f, .06f}, .015f);
  on.LayEdge(Joined({beams, tower, lamp, roof, deck}));
  on.Lay(beams, Rgb(0xffe9b4));
  on.Lay(tower, light::kMoonCore, Rgb(0xbfdcf5), .4f, .95f);
  on.Lay(Joined({Shared(tower, Rounded({.5f, .55f}, {1, .12f}, 0)), Shared(tower, Rounded({.5f, .8f}, {1, .12f}, 0))}),
         Rgb(0x3f8fe0));
  on.Lay(lamp, light::kLampCore);
  on.Lay(Joined({roof, deck}), Rgb(0x2a62ad));
}

void DrawSun(const Part& on) {
  const Figure rays = Rays({.5f, .5f}, 12, .49f, .31f), disc = Flower({.5f, .5f}, .3f);
  on.LayEdge(Joined({rays, disc}));
  on.Lay(rays, Rgb(0xffb43a), Rgb(0xf0842c), .1f, .9f);
  on.Lay(disc, Rgb(0xd9661f));
  on.Lay(Flower({.5f, .5f}, .27f), light::kLampCore, Rgb(0xffcf5e), .25f, .75f);
}

// What players collect in events, whatever an event calls it: a firefly's glow or a lantern's.
void DrawLight(const Part& on) {
  constexpr Vec2 kMiddle{.5f, .5f};
  constexpr int kDots = 8;
  std::vector<Figure> dots;
  for (int i = 0; i < kDots; ++i) {
    const float angle = 6.2831853f * static_cast<float>(i) / kDots;
    dots.push_back(Oval(kMiddle + Vec2{std::sin(angle), std::cos(angle)} * .41f, {.065f, .065f}));
  }
  const Figure halo = Joined(dots), glow = Oval(kMiddle, {.3f, .3f});
  on.LayEdge(Joined({halo, glow}));
  on.Lay(halo, Rgb(0xffb43a));
  on.Lay(glow, Rgb(0xffd887), Rgb(0xf0983a), .2f, .8f);
  on.Lay(Oval(kMiddle, {.18f, .18f}), light::kLampCore);
}

}  // namespace

void Draw(Sheets& sheets, Drawing drawing, Vec2 middle, float size, float turn) {
  constexpr void (*kAll[])(const Part&) = {
      &DrawCoin,    &DrawGem,    &DrawStar,    &DrawPaperLantern, &DrawBoost, &DrawTicket,
      &DrawPennant, &DrawHeart,  &DrawPass,    &DrawTrophy,       &DrawWatch, &DrawPointer,
      &DrawSpark,   &DrawCandle, &DrawLantern, &DrawBeacon,       &DrawSun,   &DrawLight};
  kAll[static_cast<int>(drawing)](Part(sheets, middle, size, turn));
}

std::vector<std::uint32_t> Painted(Drawing drawing, int side) {
  Sheets sheets(side, side, {kEdge.r, kEdge.g, kEdge.b, 0});
  Draw(sheets, drawing, {.5f, .5f}, .94f);
  return sheets.Pixels();
}

}  // namespace lumaro
