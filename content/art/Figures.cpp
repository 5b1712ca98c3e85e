#include "art/Figures.h"

#include <array>

namespace lumaro {

namespace {

using Figure = LightBox::Figure;

constexpr float kTurn = 6.2831853f;

// Pieces run clockwise. An anticlockwise piece cuts a hole into the piece below it.
void CutBox(Outline& o, float x, float y, float width, float height) { o.Box(x + width, y, -width, height); }
void CutDisc(Outline& o, float x, float y, float radius) { o.Move(x + radius, y).Arc(x, y, radius, 0, -kTurn); }

Outline Volcano() {
  Outline o;
  o.Move(-1.9f, .6f).Curve(-.7f, -.3f, -.4f, -1.35f).Line(-.15f, -1.22f).Line(.1f, -1.3f).Line(.4f, -1.35f);
  o.Curve(.7f, -.3f, 1.9f, .6f);
  o.Disc(0, -1.62f, .16f).Disc(.2f, -1.95f, .25f).Disc(.55f, -2.3f, .34f).Disc(1, -2.4f, .26f).Disc(.15f, -2.4f, .22f);
  o.Disc(-.55f, -1.8f, .07f).Disc(-.85f, -1.55f, .05f).Disc(.75f, -1.6f, .06f);
  return o;
}

Outline Moths() {
  Outline o;
  for (auto [x, y, z] :
       {std::array{0.0f, -1.5f, .85f}, std::array{1.35f, -2.5f, .45f}, std::array{-1.1f, -2.65f, .38f}}) {
    o.Box(x - .07f * z, y - .3f * z, .14f * z, .85f * z).Disc(x, y - .33f * z, .1f * z);
    for (float side : {-z, z}) {
      o.Move(x + .1f * side, y - .15f * z).Curve(x + .6f * side, y - .7f * z, x + 1.1f * side, y - .55f * z);
      o.Curve(x + 1.05f * side, y + .1f * z, x + .1f * side, y + .08f * z);
      o.Move(x + .1f * side, y + .13f * z).Line(x + .75f * side, y + .14f * z);
      o.Curve(x + .75f * side, y + .85f * z, x + .1f * side, y + .4f * z);
      o.Move(x + .04f * side, y - .44f * z).Curve(x + .08f * side, y - .8f * z, x + .36f * side, y - .85f * z);
      o.Curve(x + .2f * side, y - .65f * z, x + .04f * side, y - .44f * z);
    }
  }
  return o;
}

Outline Orchard() {
  Outline o;
  for (auto [x, z] : {std::array{0.0f, 1.1f}, std::array{-1.4f, .72f}, std::array{1.42f, .78f}}) {
    o.Box(x - .07f * z, -.85f * z, .14f * z, .85f * z + .6f).Disc(x, -1.4f * z, .68f * z);
    for (Vec2 fruit : {Vec2{-.32f, -1.3f}, Vec2{-.08f, -1.75f}, Vec2{.35f, -1.52f}, Vec2{.15f, -1.12f}})
      CutDisc(o, x + fruit.x * z, fruit.y * z, .09f * z);
  }
  return o;
}

// A postcard with stamp and address, in the rain.
Outline Postcard() {
  Outline o;
  o.Box(-1.15f, -1.95f, 2.3f, 1.5f);
  CutBox(o, .58f, -1.8f, .42f, .48f);
  CutBox(o, -.06f, -1.75f, .05f, 1.1f);
  for (float y : {-1.1f, -.9f, -.7f}) CutBox(o, .15f, y, .85f, .06f);
  for (float y : {-1.65f, -1.42f, -1.19f}) CutBox(o, -.97f, y, .7f, .06f);
  for (Vec2 drop : {Vec2{-.9f, -2.35f}, Vec2{-.3f, -2.65f}, Vec2{.3f, -2.3f}, Vec2{.9f, -2.6f}, Vec2{-1.5f, -1.6f},
                    Vec2{1.5f, -1.8f}})
    o.Move(drop.x, drop.y - .26f).Arc(drop.x, drop.y, .1f, 0, kTurn / 2);
  return o;
}

// A tram on a viaduct, so that it is level on any ground.
Outline Tram() {
  Outline o;
  o.Move(-1.3f, -.6f).Line(-1.3f, -1.5f).Curve(-1.3f, -1.8f, -1, -1.8f).Line(1, -1.8f);
  o.Curve(1.3f, -1.8f, 1.3f, -1.5f).Line(1.3f, -.6f);
  for (float x : {-1.1f, -.52f, .06f, .64f}) CutBox(o, x, -1.55f, .46f, .48f);
  o.Disc(-.7f, -.55f, .2f).Disc(.7f, -.55f, .2f);
  o.Move(-.06f, -1.78f).Line(.34f, -2.12f).Line(-.06f, -2.42f).Line(.06f, -2.42f).Line(.46f, -2.12f).Line(.06f, -1.78f);
  o.Box(-.35f, -2.47f, .7f, .06f);
  o.Box(-1.9f, -.36f, 3.8f, .16f);
  for (float x : {-1.75f, -.65f, .45f, 1.55f}) o.Box(x, -.25f, .2f, 1.3f);
  return o;
}

Outline Comet() {
  Outline o;
  o.Disc(-.6f, -1.1f, .42f);
  o.Move(-.88f, -1.41f).Curve(-.1f, -2.2f, .9f, -2.75f).Line(.25f, -2).Line(1.6f, -2.7f).Line(.5f, -1.7f);
  o.Line(1.4f, -2).Curve(.5f, -1.3f, -.38f, -.75f);
  for (auto [x, y, z] : {std::array{-1.0f, -2.3f, .24f}, std::array{.9f, -.9f, .2f}}) {
    o.Move(x, y - z).Curve(x, y, x + z, y).Curve(x, y, x, y + z);
    o.Curve(x, y, x - z, y).Curve(x, y, x, y - z);
  }
  return o;
}

Outline Minnows() {
  Outline o;
  for (auto [x, y, z] : {std::array{.25f, -1.55f, .75f}, std::array{-.7f, -2.25f, .5f}, std::array{.8f, -2.45f, .42f},
                         std::array{-.75f, -.85f, .48f}, std::array{.85f, -.7f, .4f}}) {
    o.Move(x + z, y).Curve(x + .3f * z, y + .6f * z, x - .7f * z, y + .06f * z).Line(x - 1.15f * z, y + .36f * z);
    o.Line(x - z, y).Line(x - 1.15f * z, y - .36f * z).Line(x - .7f * z, y - .06f * z);
    o.Curve(x + .3f * z, y - .6f * z, x + z, y);
    CutDisc(o, x + .6f * z, y - .05f * z, .07f * z);
  }
  return o;
}

// People on the shore pull the moon down by a rope.
Outline Moon() {
  Outline o;
  o.Move(.62f, -2.87f).Arc(.75f, -2.1f, .78f, -1.74f, -6.0f).Curve(.62f, -1.55f, .62f, -2.87f);
  o.Move(.04f, -1.8f).Line(.08f, -1.74f).Line(-1.85f, -.72f).Line(-1.87f, -.8f);
  for (float x : {-.55f, -1.1f, -1.65f}) {
    o.Disc(x - .28f, -1.07f, .13f);
    o.Move(x - .36f, -.93f).Line(x - .12f, -.91f).Line(x + .06f, -.5f).Line(x + .28f, .35f).Line(x + .14f, .35f);
    o.Line(x - .04f, -.3f).Line(x - .16f, .35f).Line(x - .3f, .35f).Line(x - .16f, -.47f);
  }
  return o;
}

Outline Umbrellas() {
  Outline o;
  for (auto [x, y, z] :
       {std::array{0.0f, -1.7f, .95f}, std::array{-1.45f, -1.15f, .62f}, std::array{1.4f, -1.0f, .55f}}) {
    o.Move(x - z, y).Arc(x, y, z, -kTurn / 2, 0);
    for (float part : {.6f, .2f, -.2f, -.6f})
      o.Curve(x + (part + .2f) * z, y - .22f * z, x + (part - .2f) * z + (part < -.5f ? -.2f * z : 0), y);
    o.Box(x - .04f * z, y - 1.2f * z, .08f * z, .3f * z).Box(x - .04f * z, y - .2f * z, .08f * z, 1.6f - y);
  }
  return o;
}

// An open book on a pile of closed ones.
Outline Books() {
  Outline o;
  float y = .1f;
  for (auto [x, width, height] :
       {std::array{-1.1f, 2.3f, .42f}, std::array{-.85f, 1.9f, .34f}, std::array{-1.05f, 2.0f, .46f}}) {
    y -= height;
    o.Box(x, y, width, height - .05f);
    CutBox(o, x + .18f, y + .08f, .07f, height - .21f);
    CutBox(o, x + width - .3f, y + .08f, .07f, height - .21f);
  }
  o.Box(-1.8f, .06f, 3.6f, .14f);
  for (float x : {-1.4f, 1.4f}) o.Move(x - .08f, .15f).Line(x + .08f, .15f).Line(x + .08f, .6f);
  o.Move(0, y - .12f).Curve(-.5f, y - .4f, -1.05f, y - .2f).Line(-1.2f, y - 1).Curve(-.55f, y - 1.25f, 0, y - .88f);
  o.Curve(.55f, y - 1.25f, 1.2f, y - 1).Line(1.05f, y - .2f).Curve(.5f, y - .4f, 0, y - .12f);
  CutBox(o, -.02f, y - .8f, .04f, .6f);
  for (float line : {.82f, .64f, .46f}) {
    CutBox(o, -.9f, y - line - .03f, .68f, .05f);
    CutBox(o, .22f, y - line - .03f, .68f, .05f);
  }
  return o;
}

// Narrow houses, in which not all windows are lit.
Outline Windows() {
  Outline o;
  struct House {
    float x, width, height;
    int lit;  // one bit for each window, from the top left
  };
  for (const House& house : {House{-1.62f, .95f, 1.5f, 0b011010}, House{-.62f, 1.15f, 2.2f, 0b10110111},
                             House{.58f, .95f, 1.7f, 0b101101}}) {
    const float left = house.x, right = left + house.width, top = -house.height;
    o.Move(left, .6f).Line(left, top).Line((left + right) / 2, top - .5f).Line(right, top).Line(right, .6f);
    o.Box(right - .3f, top - .5f, .14f, .45f);
    for (int window = 0; window < 8; ++window)
      if (house.lit >> window & 1)
        CutBox(o, left + (window % 2 ? .58f : .18f) * house.width, top + .12f + .5f * static_cast<float>(window / 2),
               .24f * house.width, .3f);
  }
  return o;
}

// Dolls cut from one sheet, hand in hand.
Outline Dolls() {
  Outline o;
  for (float x : {-1.2f, 0.0f, 1.2f}) {
    const float hop = x == 0 ? -.25f : 0;
    o.Disc(x, hop - 1.95f, .25f);
    o.Move(x - .1f, hop - 1.72f).Line(x + .1f, hop - 1.72f).Line(x + .2f, hop - 1.2f).Line(x + .55f, hop - .5f);
    o.Line(x - .55f, hop - .5f).Line(x - .2f, hop - 1.2f);
    o.Box(x - .26f, hop - .52f, .14f, .6f - hop).Box(x + .12f, hop - .52f, .14f, .6f - hop);
  }
  // Their arms are one garland.
  o.Move(-1.9f, -1.9f).Line(-1.2f, -1.6f).Line(-.62f, -1.3f).Line(0, -1.85f).Line(.62f, -1.3f).Line(1.2f, -1.6f);
  o.Line(1.9f, -1.9f).Line(1.95f, -1.75f).Line(1.2f, -1.42f).Line(.62f, -1.12f).Line(0, -1.65f).Line(-.62f, -1.12f);
  o.Line(-1.2f, -1.42f).Line(-1.95f, -1.75f);
  return o;
}

// A straight bar from one point to another.
void CutBar(Outline& o, Vec2 from, Vec2 to, float width) {
  const Vec2 along = to - from, side = Vec2{along.y, -along.x} * (width / 2 / std::hypot(along.x, along.y));
  o.Move(from.x + side.x, from.y + side.y).Line(to.x + side.x, to.y + side.y);
  o.Line(to.x - side.x, to.y - side.y).Line(from.x - side.x, from.y - side.y);
}

Outline Carousel() {
  Outline o;
  o.Disc(0, -2.95f, .1f);
  o.Move(-1.75f, -1.9f).Curve(-.5f, -2.2f, 0, -2.9f).Curve(.5f, -2.2f, 1.75f, -1.9f);
  for (int i = 0; i < 7; ++i) {
    const float x = 1.75f - .5f * static_cast<float>(i);
    o.Curve(x - .25f, -1.45f, x - .5f, -1.9f);
  }
  o.Box(-1.75f, -.12f, 3.5f, .16f).Move(-1.3f, .04f).Line(1.3f, .04f).Line(1.15f, .98f).Line(-1.15f, .98f);
  for (auto [x, y] : {std::array{-1.1f, -.85f}, std::array{.02f, -.65f}, std::array{1.14f, -.95f}}) {
    o.Box(x - .03f, -1.8f, .06f, 1.7f);
    o.Move(x - .46f, y - .08f).Curve(x - .35f, y - .24f, x - .1f, y - .14f).Curve(x + .12f, y - .14f, x + .2f, y - .5f);
    o.Line(x + .3f, y - .62f).Line(x + .52f, y - .36f).Line(x + .45f, y - .27f).Line(x + .31f, y - .33f);
    o.Curve(x + .3f, y - .1f, x + .24f, y + .02f).Line(x + .5f, y + .2f).Line(x + .42f, y + .34f);
    o.Line(x + .36f, y + .22f).Line(x + .12f, y + .13f).Line(x - .2f, y + .12f).Line(x - .4f, y + .38f);
    o.Line(x - .5f, y + .36f).Line(x - .4f, y + .08f).Line(x - .6f, y + .2f);
  }
  return o;
}

// A bicycle rushes downhill and loses its letters.
Outline Bicycle() {
  Outline o;
  const auto at = [](float x, float y) { return Vec2{x * .96f - y * .28f, x * .28f + y * .96f - .75f}; };
  const Vec2 back = at(-.95f, 0), front = at(.95f, 0), pedals = at(-.15f, .05f), saddle = at(-.42f, -.85f),
             head = at(.6f, -.85f);
  for (Vec2 wheel : {back, front}) {
    o.Disc(wheel.x, wheel.y, .62f);
    CutDisc(o, wheel.x, wheel.y, .53f);
    o.Disc(wheel.x, wheel.y, .09f);
    for (float angle : {.2f, 1.25f, 2.3f}) {
      const Vec2 spoke{.56f * std::cos(angle), .56f * std::sin(angle)};
      CutBar(o, wheel - spoke, wheel + spoke, .025f);
    }
  }
  for (auto [from, to] :
       {std::pair{back, pedals},
        {back, saddle},
        {saddle, pedals},
        {pedals, head},
        {saddle, head},
        {at(.54f, -1.1f), front},
        {at(.52f, -1.1f), at(.85f, -1.2f)},
        {saddle, at(-.48f, -1.05f)}})
    CutBar(o, from, to, .09f);
  CutBar(o, at(-.72f, -1.07f), at(-.26f, -1.07f), .13f);
  const Vec2 basket = at(1.05f, -1);
  o.Move(basket.x - .3f, basket.y - .22f).Line(basket.x + .36f, basket.y - .1f).Line(basket.x + .2f, basket.y + .32f);
  o.Line(basket.x - .22f, basket.y + .24f);
  for (auto [x, y, z] :
       {std::array{.35f, -2.35f, .3f}, std::array{-.6f, -2.7f, .25f}, std::array{-1.45f, -2.35f, .22f}}) {
    o.Move(x - z, y - .5f * z).Line(x + .8f * z, y - .9f * z).Line(x + z, y + .5f * z).Line(x - .8f * z, y + .9f * z);
    o.Move(x - .6f * z, y - .4f * z).Line(x + .1f * z, y + .15f * z).Line(x + .65f * z, y - .65f * z);
    o.Line(x + .1f * z, y - .05f * z);
  }
  return o;
}

// A cat on the ridge of a roof, seen from behind.
Outline Cat() {
  Outline o;
  o.Move(-2.1f, .6f).Line(-.1f, -.5f).Line(.1f, -.5f).Line(2.1f, .6f);
  o.Box(1, -1.05f, .42f, 1.2f).Box(.93f, -1.15f, .56f, .14f);
  o.Move(-.62f, -.25f).Curve(-.72f, -1.2f, -.2f, -1.75f).Line(.2f, -1.75f).Curve(.72f, -1.2f, .62f, -.25f);
  o.Disc(0, -1.95f, .4f);
  for (float side : {-1.0f, 1.0f}) {
    const Vec2 outer{.38f * side, -2.0f}, inner{.04f * side, -2.28f}, tip{.36f * side, -2.62f};
    const Vec2 first = side < 0 ? outer : inner, last = side < 0 ? inner : outer;
    o.Move(first.x, first.y).Line(tip.x, tip.y).Line(last.x, last.y);
  }
  o.Move(-.45f, -.5f).Curve(-1.05f, -.5f, -1.15f, .05f).Curve(-1.2f, .35f, -.95f, .33f).Line(-.97f, .45f);
  o.Curve(-1.4f, .52f, -1.33f, 0).Curve(-1.2f, -.72f, -.5f, -.72f);
  return o;
}

Outline Crab() {
  Outline o;
  o.Move(-1.05f, -.95f).Curve(-.75f, -1.55f, 0, -1.55f).Curve(.75f, -1.55f, 1.05f, -.95f);
  o.Curve(.7f, -.35f, 0, -.35f).Curve(-.7f, -.35f, -1.05f, -.95f);
  for (float side : {-1.0f, 1.0f}) {
    CutBar(o, {.25f * side, -1.45f}, {.32f * side, -1.8f}, .08f);
    o.Disc(.33f * side, -1.86f, .12f);
    for (auto [x, y, footX, footY] :
         {std::array{1.5f, -.95f, 1.75f, -.35f}, std::array{1.3f, -.6f, 1.45f, .05f},
          std::array{.95f, -.35f, 1.0f, .3f}}) {
      CutBar(o, {.6f * side, -.8f}, {x * side, y}, .13f);
      CutBar(o, {x * side, y - .05f}, {footX * side, footY}, .1f);
    }
    CutBar(o, {.8f * side, -1.15f}, {1.35f * side, -1.55f}, .18f);
    CutBar(o, {1.33f * side, -1.5f}, {1.3f * side, -1.95f}, .16f);
    // The claw is a disc with a wedge cut out.
    const float open = side < 0 ? -1.1f : -2.0f;
    o.Move(1.25f * side, -2.25f).Arc(1.25f * side, -2.25f, .46f, open + .35f, open - .35f + kTurn);
  }
  return o;
}

// A bird folded from paper. Light falls through its folds.
Outline Heron() {
  Outline o;
  o.Move(-.12f, -1.15f).Line(-.95f, -2.75f).Line(.3f, -1.62f).Line(.18f, -1.15f);
  o.Move(.25f, -1.2f).Line(.38f, -1.62f).Line(1.0f, -2.5f).Line(.72f, -1.1f);
  o.Move(-.6f, -1.07f).Line(.75f, -1.02f).Line(.2f, -.5f).Line(0, -.5f);
  o.Move(-.68f, -1.1f).Line(-1.95f, -1.95f).Line(-.22f, -1.16f);
  o.Move(.8f, -1.08f).Line(1.55f, -2.05f).Line(2.05f, -1.72f).Line(1.6f, -1.85f).Line(.84f, -.95f);
  return o;
}

Outline Lightning() {
  Outline o;
  o.Disc(-.75f, -2.3f, .42f).Disc(-.15f, -2.6f, .55f).Disc(.55f, -2.4f, .45f).Disc(1.05f, -2.15f, .3f);
  o.Disc(-1.2f, -2.12f, .28f).Box(-1.2f, -2.25f, 2.25f, .41f);
  o.Move(-.05f, -1.72f).Line(.45f, -1.72f).Line(.18f, -1.15f).Line(.55f, -1.15f).Line(-.3f, .05f).Line(-.05f, -.85f);
  o.Line(-.42f, -.85f);
  for (auto [x, y, z] : {std::array{-1.0f, -1.65f, .5f}, std::array{1.0f, -1.7f, .42f}})
    o.Move(x, y)
        .Line(x + .5f * z, y)
        .Line(x + .2f * z, y + .6f * z)
        .Line(x + .55f * z, y + .6f * z)
        .Line(x - .25f * z, y + 1.7f * z)
        .Line(x, y + .9f * z)
        .Line(x - .35f * z, y + .9f * z);
  return o;
}

}  // namespace

Outline OutlineOf(Figure figure) {
  Outline o;
  switch (figure) {
    case Figure::None: break;
    case Figure::Volcano: return Volcano();
    case Figure::Moths: return Moths();
    case Figure::Orchard: return Orchard();
    case Figure::Postcard: return Postcard();
    case Figure::Tram: return Tram();
    case Figure::Comet: return Comet();
    case Figure::Minnows: return Minnows();
    case Figure::Carousel: return Carousel();
    case Figure::Bicycle: return Bicycle();
    case Figure::Cat: return Cat();
    case Figure::Crab: return Crab();
    case Figure::Heron: return Heron();
    case Figure::Lightning: return Lightning();
    case Figure::Moon: return Moon();
    case Figure::Umbrellas: return Umbrellas();
    case Figure::Books: return Books();
    case Figure::Windows: return Windows();
    case Figure::Dolls: return Dolls();
    case Figure::Boat:
      o.Move(-1.1f, -.55f).Line(1.1f, -.55f).Line(.6f, .4f).Line(-.6f, .4f);
      o.Move(-.06f, -.68f).Line(-.06f, -2.3f).Line(-.9f, -.68f);
      o.Move(.08f, -.68f).Line(.08f, -2.05f).Curve(.78f, -1.4f, .85f, -.68f);
      break;
    case Figure::House:
      o.Move(-.6f, .4f)
          .Line(-.6f, -1)
          .Line(-.85f, -1)
          .Line(0, -1.8f)
          .Line(.3f, -1.52f)
          .Line(.3f, -1.9f)
          .Line(.5f, -1.9f);
      o.Line(.5f, -1.33f).Line(.85f, -1).Line(.6f, -1).Line(.6f, .4f);
      break;
    case Figure::Tree: o.Box(-.07f, -.9f, .14f, 1.4f).Disc(0, -1.3f, .7f); break;
    case Figure::Beacon:
      o.Move(-.42f, .5f).Line(-.26f, -1.9f).Line(.26f, -1.9f).Line(.42f, .5f);
      o.Box(-.4f, -2.05f, .8f, .16f).Box(-.3f, -2.5f, .07f, .5f).Box(.23f, -2.5f, .07f, .5f);
      o.Move(-.36f, -2.45f).Line(0, -2.9f).Line(.36f, -2.45f);
      break;
    case Figure::Balloon:
      o.Move(.8f, -2.8f)
          .Arc(0, -2.8f, .8f, 0, -kTurn / 2)
          .Curve(-.7f, -2.1f, -.16f, -1.65f)
          .Line(.16f, -1.65f)
          .Curve(.7f, -2.1f, .8f, -2.8f);
      o.Box(-.16f, -1.5f, .32f, .26f);
      break;
    case Figure::Kites:
      for (auto [x, y, z] : {std::array{0.0f, -3.4f, .9f}, std::array{1.9f, -2.4f, .55f}}) {
        o.Move(x, y - z).Line(x + .62f * z, y - .25f * z).Line(x, y + z).Line(x - .62f * z, y - .25f * z);
        o.Move(x, y + z)
            .Curve(x - .5f * z, y + 1.7f * z, x + .1f * z, y + 2.2f * z)
            .Curve(x + .5f * z, y + 2.7f * z, x + .1f * z, y + 3.1f * z);
        o.Curve(x + .34f * z, y + 2.7f * z, x, y + 2.3f * z).Curve(x - .7f * z, y + 1.7f * z, x, y + z);
      }
      break;
    case Figure::Birds:
      for (auto [x, y, z] :
           {std::array{0.0f, -2.6f, .6f}, std::array{1.4f, -3.1f, .42f}, std::array{-1.2f, -3.3f, .36f}}) {
        o.Move(x - z, y - .35f * z)
            .Curve(x - .4f * z, y - .5f * z, x, y)
            .Curve(x + .4f * z, y - .5f * z, x + z, y - .35f * z);
        o.Curve(x + .35f * z, y - .2f * z, x, y + .28f * z).Curve(x - .35f * z, y - .2f * z, x - z, y - .35f * z);
      }
      break;
  }
  return o;
}

Gesture GestureOf(Figure figure) {
  switch (figure) {
    case Figure::Kites: return {.lean = .22f, .stretch = .05f, .drift = .05f, .flies = true};
    case Figure::Birds: return {.stretch = .25f, .drift = .08f, .flies = true};
    case Figure::Moths: return {.lean = .05f, .squeeze = .35f, .flies = true};
    case Figure::Minnows: return {.lean = .08f, .drift = .16f, .flies = true};
    case Figure::Comet: return {.lean = .1f, .stretch = .1f, .drift = .08f, .flies = true};
    case Figure::Balloon: return {.lean = .1f, .drift = .08f, .flies = true};
    case Figure::Postcard: return {.lean = .12f, .stretch = .06f, .flies = true};
    case Figure::Volcano: return {.stretch = .16f, .squeeze = .05f};
    case Figure::Carousel: return {.lean = .04f, .stretch = .05f, .drift = .06f};
    case Figure::Bicycle: return {.lean = .08f, .drift = .14f, .flies = true};
    case Figure::Cat: return {.lean = .05f, .stretch = .1f};
    case Figure::Crab: return {.stretch = .1f, .drift = .18f};
    case Figure::Heron: return {.lean = .1f, .squeeze = .2f, .flies = true};
    case Figure::Lightning: return {.stretch = .22f, .flies = true};
    case Figure::Tram: return {.stretch = .07f, .drift = .1f};
    case Figure::Boat: return {.lean = .18f, .stretch = .03f};
    case Figure::Orchard:
    case Figure::Tree: return {.lean = .12f, .stretch = .05f};
    case Figure::Moon: return {.lean = .1f, .stretch = .04f};
    case Figure::Umbrellas: return {.lean = .08f, .stretch = .08f};
    case Figure::Dolls: return {.lean = .06f, .stretch = .14f, .drift = .04f};
    case Figure::Books:
    case Figure::Windows:
    case Figure::House:
    case Figure::Beacon: return {.lean = .05f, .stretch = .07f};
    case Figure::None: break;
  }
  return {};
}

Vec2 MovedByWind(Figure figure, Vec2 point, float turn) {
  struct Wind {
    float lean = 0;             // how far the top moves to each side
    float drift = 0, rise = 0;  // how far the whole figure moves to each side, and up and down
    float delay = 0;            // the share of a swing by which the far end moves later
    float rootedUpTo = 0;       // the lowest part of the figure stands still
  };
  const Wind wind = [&]() -> Wind {
    switch (figure) {
      case Figure::Kites: return {.drift = .035f, .rise = .04f, .delay = .7f};
      case Figure::Birds: return {.drift = .03f, .rise = .06f, .delay = .6f};
      case Figure::Moths: return {.drift = .03f, .rise = .04f, .delay = 1.3f};
      case Figure::Minnows: return {.drift = .045f, .rise = .015f, .delay = .8f};
      case Figure::Comet: return {.drift = .02f, .rise = .025f, .delay = .3f};
      case Figure::Balloon: return {.drift = .03f, .rise = .04f};
      case Figure::Postcard: return {.drift = .02f, .rise = .03f, .delay = .2f};
      case Figure::Volcano: return {.lean = .16f, .delay = .8f, .rootedUpTo = .6f};
      case Figure::Tram: return {.drift = .05f, .rootedUpTo = .4f};
      case Figure::Carousel: return {.lean = .02f, .drift = .03f, .delay = .5f, .rootedUpTo = .3f};
      case Figure::Bicycle: return {.drift = .03f, .rise = .03f, .delay = .4f};
      case Figure::Cat: return {.lean = .04f, .delay = .3f, .rootedUpTo = .6f};
      case Figure::Crab: return {.drift = .07f, .rise = .02f, .delay = .2f};
      case Figure::Heron: return {.drift = .03f, .rise = .06f, .delay = .5f};
      case Figure::Lightning: return {.drift = .03f, .delay = .4f};
      case Figure::Boat: return {.lean = .09f, .rise = .012f};
      case Figure::Orchard: return {.lean = .05f, .delay = .5f, .rootedUpTo = .3f};
      case Figure::Tree: return {.lean = .06f, .rootedUpTo = .3f};
      case Figure::Moon: return {.lean = .06f, .delay = .4f, .rootedUpTo = .3f};
      case Figure::Umbrellas: return {.lean = .05f, .delay = .6f, .rootedUpTo = .2f};
      case Figure::Dolls: return {.lean = .04f, .delay = .5f, .rootedUpTo = .1f};
      case Figure::Books: return {.lean = .03f, .rootedUpTo = .4f};
      case Figure::Windows:
      case Figure::House:
      case Figure::Beacon: return {.lean = .03f, .rootedUpTo = .2f};
      case Figure::None: break;
    }
    return {};
  }();
  const float height = point.y - wind.rootedUpTo;
  if (height <= 0) return {};
  const float angle = kTurn * (turn - wind.delay * (point.x + point.y) / 2), swing = std::sin(angle);
  return {(wind.lean * height + wind.drift) * swing, wind.rise * std::cos(angle)};
}

}  // namespace lumaro
