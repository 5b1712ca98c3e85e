#include "art/RewardPictures.h"

#include "art/Drawings.h"
#include "art/LightBox.h"
#include "engine/render/ImageFile.h"

namespace lumaro {

namespace {

constexpr Vec2 kWindow{.5f, .64f};
constexpr Color kWhite{1, 1, 1, 1};

void LayBody(Sheets& sheets, Color tint) {
  const Figure body = Rounded({.5f, .62f}, {.66f, .6f}, .07f);
  sheets.LayShadow(body, .018f, .42f);
  sheets.Lay(body, tint, Shaded(tint, .55f), .36f, .95f);
  sheets.Lay(Flower(kWindow, .225f, 10, .05f), Shaded(tint, .4f), Shaded(tint, .62f), .4f, .86f);
}

// The opening of a box without its lid, seen from above. The light comes from below.
void LayInside(Sheets& sheets) {
  const Figure opening = Convex({{.235f, .215f}, {.765f, .215f}, {.83f, .36f}, {.17f, .36f}});
  sheets.Lay(opening, [](Vec2 at) {
    const float dark = std::clamp((Vec2{(at.x - .5f) * .36f, at.y - .33f}).Length() / .125f, 0.0f, 1.0f);
    return dark < .45f ? Mixed(light::kLampCore, light::kLampEdge, dark / .45f)
                       : Mixed(light::kLampEdge, Rgb(0x2a1226), (dark - .45f) / .55f);
  });
}

void LayWindow(Sheets& sheets) {
  sheets.Lay(Flower(kWindow, .192f, 10, -.05f), light::kLampEdge);
  sheets.Lay(Flower(kWindow, .162f, 10, .045f), light::kLamp);
  sheets.Lay(Flower(kWindow, .128f), light::kLampCore);
}

void LayLid(Sheets& sheets, Color tint) {
  const Figure lid = Rounded({.5f, .305f}, {.76f, .15f}, .055f);
  sheets.Lay(
      Without(Flower({.5f, .235f}, .15f), Joined({Flower({.5f, .235f}, .1f), Rounded({.5f, .45f}, {1, .3f}, 0)})),
      Shaded(tint, .72f));
  sheets.LayShadow(lid, .016f, .4f);
  sheets.Lay(lid, tint, Shaded(tint, .78f), .24f, .38f);
}

Figure SignNamed(std::string_view name) {
  const auto near = [](float x, float y) { return kWindow + Vec2{x, y}; };
  if (name == "note")
    return Joined(
        {Flower(near(-.044f, .046f), .028f), Flower(near(.036f, .032f), .028f),
         Rounded(near(-.025f, -.008f), {.018f, .11f}, .004f), Rounded(near(.055f, -.022f), {.018f, .11f}, .004f),
         Rounded(near(.015f, -.058f), {.098f, .032f}, .007f, -.18f)});
  if (name == "star") return Flower(near(0, .004f), .066f, 5, .3f);
  const Figure front = Rounded(near(.022f, .004f), {.092f, .13f}, .014f, .2f);
  const Figure behind = Without(Rounded(near(-.03f, 0), {.092f, .13f}, .014f, -.26f), front, .01f);
  return Joined({Without(front, Rounded(near(.022f, .004f), {.034f, .034f}, .003f, .2f + .785f)), behind});
}

RewardPicture Square(std::string name, int side, std::function<void(Sheets&)> lay) {
  return {std::move(name), side, side, [=] {
            Sheets sheets(side, side);
            lay(sheets);
            return sheets.Pixels();
          }};
}

RewardPicture ClosedBox(std::string sign, std::string_view papersName) {
  return Square(Concat("box_", sign, "_", papersName), 384, [sign, &papers = PapersNamed(papersName)](Sheets& sheets) {
    LayBody(sheets, papers[3]);
    LayWindow(sheets);
    sheets.Lay(SignNamed(sign), papers[1]);
    LayLid(sheets, papers[4]);
  });
}

// ---- Cards

constexpr int kCardWidth = 240, kCardHeight = 320;
constexpr Vec2 kCardMiddle{.5f, .65f};

struct CardFace {
  const char* papers;
  LightBox::Roof roof;
  LightBox::Ground ground;
  LightBox::Figure figure;
  Figure sign{};  // in front of the lamp
};

Figure Heart(Vec2 middle, float size) {
  const float side = size * .56f, out = side * .3536f;
  return Joined({Rounded(middle, {side, side}, .01f, .7854f), Flower(middle + Vec2{-out, -out}, side / 2),
                 Flower(middle + Vec2{out, -out}, side / 2)});
}

std::vector<std::uint32_t> Painted(const CardFace& card) {
  const LightBox::Wishes wishes{
      .roof = card.roof,
      .ground = card.ground,
      .figure = card.figure,
      .x = .5f,
      .y = .44f,
      .radius = .2f,
      .grow = 1.32f,
      .near = .12f,
      .figureX = .5f,
      .floor = .86f,
      .figureSize = .09f};
  return LightBox::FromSeed(7, PapersNamed(card.papers), wishes).Paint(kCardWidth, kCardHeight);
}

void LayCard(Sheets& sheets, const CardFace& card, Vec2 middle, float scale) {
  const std::vector<std::uint32_t> face = Painted(card);
  const Figure whole = Rounded(middle, Vec2{.86f, 1.2f} * scale, .1f * scale);
  sheets.LayShadow(whole, .025f, .45f);
  sheets.Lay(whole, light::kChalk, PapersNamed(card.papers)[5], middle.y - .65f * scale, middle.y + .65f * scale);
  sheets.Lay(Rounded(middle, Vec2{.77f, 1.11f} * scale, .06f * scale), [&](Vec2 at) {
    const Vec2 onCard = (at - middle) * (1 / scale) + kCardMiddle;
    const int row = kCardHeight - 1 - static_cast<int>(onCard.y * kCardWidth);
    return ColorOf(face[static_cast<std::size_t>(row) * kCardWidth + static_cast<std::size_t>(onCard.x * kCardWidth)]);
  });
  if (card.sign)
    sheets.Lay([&](Vec2 at) { return card.sign((at - middle) * (1 / scale)); }, PapersNamed(card.papers)[1]);
}

RewardPicture Card(const CardFace& card) {
  return {Concat("card_", card.papers), kCardWidth, kCardHeight, [card] {
            Sheets sheets(kCardWidth, kCardHeight);
            LayCard(sheets, card, kCardMiddle, 1);
            return sheets.Pixels();
          }};
}

// A whole hand of cards, with one of them in front.
RewardPicture Deck(const CardFace& card) {
  return Square(Concat("deck_", card.papers), 320, [card](Sheets& sheets) {
    const Papers& papers = PapersNamed(card.papers);
    for (float turn : {-.36f, .36f, -.18f, .18f}) {
      const Vec2 middle{.5f + turn * .42f, .49f + turn * turn * .25f};
      const Figure back = Rounded(middle, {.44f, .61f}, .05f, turn);
      sheets.LayShadow(back, .015f, .45f);
      sheets.Lay(back, light::kChalk, papers[5], .1f, .9f);
      sheets.Lay(Rounded(middle, {.395f, .565f}, .03f, turn), papers[3], papers[2], .1f, .9f);
    }
    LayCard(sheets, card, {.5f, .52f}, .53f);
  });
}

// ---- The venues of the star road

struct Venue {
  const char* name;
  const char* papers;
  LightBox::Roof roof;
  LightBox::Ground ground;
  LightBox::Figure figure;
  // No reward covers the figure, which stands below the lamp. Shares of the width and the height.
  float figureX, lampY;
};

constexpr Venue kVenues[] = {
    {"harbour", "lagoon", LightBox::Roof::Ring, LightBox::Ground::Waves, LightBox::Figure::Boat, .447f, .165f},
    {"firs", "moss", LightBox::Roof::Petal, LightBox::Ground::Firs, LightBox::Figure::Birds, .56f, .36f},
    {"dunes", "clay", LightBox::Roof::Scallop, LightBox::Ground::Dunes, LightBox::Figure::Balloon, .43f, .3f},
    {"summit", "glacier", LightBox::Roof::Facet, LightBox::Ground::Peaks, LightBox::Figure::House, .445f, .36f}};

// Behind the road, and wide enough for the window of a desktop. All edges are transparent, so that one venue fades into
// the next.
RewardPicture VenueBackground(const Venue& venue) {
  static constexpr int kWidth = 1100, kHeight = 480;
  return {Concat("venue_", venue.name), kWidth, kHeight, [&venue] {
            LightBox box = LightBox::FromSeed(
                7, PapersNamed(venue.papers),
                {.roof = venue.roof,
                 .ground = venue.ground,
                 .figure = venue.figure,
                 .x = .5f,
                 .y = venue.lampY,
                 .radius = .215f,
                 .grow = 1.5f,
                 .near = .14f,
                 .figureX = venue.figureX,
                 .figureSize = .085f});
            box.dimmedBy = 1;
            std::vector<std::uint32_t> pixels = box.Paint(kWidth, kHeight);
            for (int row = 0; row < kHeight; ++row) {
              constexpr float kFade = .22f;  // share of the height
              const auto seenAt = [](int at, int size) {
                const float seen = std::min(static_cast<float>(std::min(at, size - 1 - at)) / (kFade * kHeight), 1.0f);
                return seen * seen * (3 - 2 * seen);
              };
              for (int column = 0; column < kWidth; ++column) {
                const auto opacity = static_cast<std::uint32_t>(255 * seenAt(row, kHeight) * seenAt(column, kWidth));
                std::uint32_t& pixel = pixels[static_cast<std::size_t>(row) * kWidth + column];
                pixel = (pixel & 0xffffff) | opacity << 24;
              }
            }
            return pixels;
          }};
}

// A small round window, for places where the venue has no room for its background.
RewardPicture VenueEmblem(const Venue& venue) {
  static constexpr int kSide = 256;
  return Square(Concat("emblem_", venue.name), kSide, [&venue](Sheets& sheets) {
    const Papers& papers = PapersNamed(venue.papers);
    const LightBox::Wishes wishes{
        .roof = venue.roof,
        .ground = venue.ground,
        .figure = venue.figure,
        .x = .5f,
        .y = .42f,
        .radius = .22f,
        .grow = 1.4f,
        .near = .12f,
        .figureX = .5f,
        .floor = .9f,
        .figureSize = .13f};
    const std::vector<std::uint32_t> view = LightBox::FromSeed(7, papers, wishes).Paint(kSide, kSide);
    sheets.LayShadow(Flower({.5f, .5f}, .45f), .018f, .45f);
    sheets.Lay(Flower({.5f, .5f}, .46f), light::kChalk, papers[5], 0, 1);
    sheets.Lay(Flower({.5f, .5f}, .405f), [&](Vec2 at) {
      const int row = kSide - 1 - static_cast<int>(at.y * kSide);
      return ColorOf(view[static_cast<std::size_t>(row) * kSide + static_cast<std::size_t>(at.x * kSide)]);
    });
  });
}

// The first letter of a sign-in service, cut from paper. We must not draw the service's own logo.
RewardPicture SignInSeal(std::string name, const Figure& letter) {
  return Square(Concat("signin_", name), 320, [letter](Sheets& sheets) {
    const Figure seal = Flower({.5f, .5f}, .43f, 12, .03f);
    sheets.LayShadow(seal, .02f, .45f);
    sheets.Lay(seal, light::kLampCore, light::kLampEdge, .1f, .95f);
    sheets.Lay(letter, PapersNamed("dusk")[0]);
  });
}

Figure LetterG() {
  const Figure ring = Without(Flower({.5f, .5f}, .24f), Flower({.5f, .5f}, .15f));
  const Figure gap = Convex({{.5f, .47f}, {.9f, .17f}, {.9f, .47f}});
  return Joined({Without(ring, gap), Rounded({.62f, .515f}, {.23f, .09f}, .01f)});
}

Figure LetterA() {
  return Joined({Rounded({.41f, .5f}, {.09f, .5f}, .01f, .37f), Rounded({.59f, .5f}, {.09f, .5f}, .01f, -.37f),
                 Rounded({.5f, .59f}, {.24f, .08f}, .01f)});
}

// ---- Gems in the shop: the more of them, the larger is what holds them

void LayGems(Sheets& sheets, std::initializer_list<Vec2> places, float size) {
  for (const Vec2 at : places) Draw(sheets, Drawing::Gem, at, size, (at.x - .5f) * 1.1f);
}

// A bag of paper, tied with a ribbon.
void LayPouch(Sheets& sheets) {
  const Papers& papers = PapersNamed("orchid");
  const Figure bag =
      Joined({Oval({.5f, .67f}, {.33f, .26f}), Convex({{.37f, .4f}, {.63f, .4f}, {.8f, .62f}, {.2f, .62f}})});
  const Figure collar = Convex({{.3f, .29f}, {.7f, .29f}, {.62f, .43f}, {.38f, .43f}});
  LayGems(sheets, {{.37f, .25f}, {.63f, .25f}, {.5f, .2f}}, .26f);
  sheets.LayShadow(bag, .018f, .45f);
  sheets.Lay(bag, papers[4], papers[2], .38f, .95f);
  sheets.Lay(collar, papers[3], papers[2], .28f, .44f);
  sheets.Lay(Rounded({.5f, .42f}, {.3f, .055f}, .02f), light::kLamp);
  sheets.Lay(Joined({Rounded({.6f, .5f}, {.05f, .16f}, .01f, -.35f), Rounded({.69f, .49f}, {.05f, .17f}, .01f, -.7f)}),
             light::kLampEdge);
  sheets.Lay(Flower({.62f, .42f}, .045f), light::kLampCore);
  Draw(sheets, Drawing::Gem, {.5f, .7f}, .22f);
}

void LayJar(Sheets& sheets) {
  const Figure glass = Rounded({.5f, .6f}, {.62f, .68f}, .14f), inside = Rounded({.5f, .605f}, {.55f, .6f}, .11f);
  sheets.LayShadow(glass, .018f, .45f);
  sheets.Lay(glass, {.86f, .95f, 1, .5f});
  sheets.Lay(inside, Rgb(0x12325c, .75f));
  LayGems(
      sheets,
      {{.34f, .56f},
       {.5f, .5f},
       {.66f, .56f},
       {.33f, .68f},
       {.5f, .65f},
       {.67f, .68f},
       {.37f, .8f},
       {.5f, .81f},
       {.63f, .8f}},
      .22f);
  sheets.Lay(Rounded({.27f, .58f}, {.035f, .4f}, .017f), {1, 1, 1, .7f});
  const Figure lid = Rounded({.5f, .21f}, {.56f, .15f}, .035f);
  sheets.LayShadow(lid, .012f, .4f);
  sheets.Lay(lid, light::kLamp, light::kLampEdge, .13f, .3f);
  sheets.Lay(Rounded({.5f, .255f}, {.56f, .02f}, 0), Rgb(0xb55a1c));
}

// Open, with light and gems coming out of it. A treasure is so full that some lie beside it.
void LayChest(Sheets& sheets, bool overflows) {
  const Papers& papers = PapersNamed("saffron");
  const Figure lid = Convex({{.2f, .12f}, {.8f, .12f}, {.88f, .4f}, {.12f, .4f}});
  const Figure body = Rounded({.5f, .71f}, {.76f, .4f}, .035f);
  sheets.Lay(Oval({.5f, .4f}, {.36f, .27f}), {1, .85f, .5f, .4f}, .22f);
  sheets.LayShadow(lid, .012f, .4f);
  sheets.Lay(lid, papers[3], papers[2], .1f, .42f);
  sheets.Lay(Grown(lid, -.035f), papers[1]);
  sheets.Lay(Oval({.5f, .44f}, {.34f, .12f}), light::kLampCore);
  LayGems(sheets, {{.27f, .44f}, {.73f, .44f}, {.38f, .39f}, {.62f, .39f}, {.5f, .35f}}, .25f);
  if (overflows) LayGems(sheets, {{.4f, .26f}, {.6f, .26f}, {.5f, .2f}, {.31f, .34f}, {.69f, .34f}, {.5f, .38f}}, .24f);
  sheets.LayShadow(body, .018f, .45f);
  sheets.Lay(body, papers[4], papers[2], .5f, .95f);
  for (float x : {.24f, .76f}) sheets.Lay(Rounded({x, .71f}, {.07f, .4f}, 0), light::kLamp, light::kLampEdge, .5f, .9f);
  sheets.Lay(Rounded({.5f, .535f}, {.76f, .05f}, .015f), light::kLamp, light::kLampEdge, .5f, .57f);
  sheets.Lay(Rounded({.5f, .62f}, {.15f, .17f}, .03f), light::kLampCore, light::kLamp, .55f, .7f);
  sheets.Lay(Joined({Flower({.5f, .6f}, .025f), Rounded({.5f, .64f}, {.022f, .07f}, 0)}), papers[1]);
  if (overflows) LayGems(sheets, {{.14f, .86f}, {.86f, .87f}, {.29f, .91f}, {.7f, .92f}}, .2f);
}

}  // namespace

std::vector<RewardPicture> RewardPictures() {
  constexpr int kSheet = 640, kGems = 320;
  std::vector<RewardPicture> pictures{
      Square("box_body", kSheet, [](Sheets& sheets) { LayBody(sheets, kWhite); }),
      Square("box_window", kSheet, LayWindow),
      Square("box_inside", kSheet, LayInside),
      Square("box_lid", kSheet, [](Sheets& sheets) { LayLid(sheets, kWhite); }),
      ClosedBox("cards", "saffron"),
      ClosedBox("cards", "glacier"),
      ClosedBox("star", "orchid"),
      ClosedBox("star", "moss"),
      Square("gems_1", kGems, [](Sheets& sheets) { LayGems(sheets, {{.5f, .52f}}, .6f); }),
      Square("gems_2", kGems, [](Sheets& sheets) { LayGems(sheets, {{.5f, .32f}, {.3f, .6f}, {.7f, .6f}}, .46f); }),
      Square("gems_3", kGems, &LayPouch),
      Square("gems_4", kGems, &LayJar),
      Square("gems_5", kGems, [](Sheets& sheets) { LayChest(sheets, /*overflows=*/false); }),
      Square("gems_6", kGems, [](Sheets& sheets) { LayChest(sheets, /*overflows=*/true); }),
      Square("boosts", 208, [](Sheets& sheets) { Draw(sheets, Drawing::Boost, {.5f, .5f}, .9f); }),
      SignInSeal("google", LetterG()),
      SignInSeal("apple", LetterA())};
  for (const char* papers : {"dusk", "lagoon", "orchid", "ember"}) pictures.push_back(ClosedBox("note", papers));
  using Roof = LightBox::Roof;
  using Ground = LightBox::Ground;
  using Before = LightBox::Figure;
  for (const CardFace& card :
       {CardFace{"lagoon", Roof::Scallop, Ground::Waves, Before::Boat},
        {"orchid", Roof::Petal, Ground::Towers, Before::Balloon},
        {"ember", Roof::Burst, Ground::Peaks, Before::Beacon},
        {"glacier", Roof::Facet, Ground::None, Before::Kites},
        {"dusk", Roof::Ring, Ground::None, Before::None, Heart({0, -.06f}, .3f)}}) {
    pictures.push_back(Card(card));
    pictures.push_back(Deck(card));
  }
  for (const Venue& venue : kVenues) {
    pictures.push_back(VenueBackground(venue));
    pictures.push_back(VenueEmblem(venue));
  }
  for (const char* sign : {"note", "cards", "star"})
    pictures.push_back(
        Square(Concat("decal_", sign), kSheet, [sign](Sheets& sheets) { sheets.Lay(SignNamed(sign), kWhite); }));
  return pictures;
}

std::vector<ShippedFile> MakeBundleFiles() {
  const auto png = [](const RewardPicture& picture) {
    return EncodePng(picture.paint(), picture.width, picture.height);
  };
  std::vector<ShippedFile> files;
  for (const auto& [sign, papers] : {std::pair{"note", "ember"}, {"star", "orchid"}, {"cards", "glacier"}}) {
    const Figure figure = SignNamed(sign);
    files.push_back({Concat("bundle-", sign), png(ClosedBox(sign, papers))});
    files.push_back({Concat("bundle-decal-", sign),
                     png(Square("", 384, [figure](Sheets& sheets) { sheets.Lay(figure, kWhite); }))});
  }
  return files;
}

}  // namespace lumaro
