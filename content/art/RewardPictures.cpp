#include "art/RewardPictures.h"

#include "art/LightBox.h"
#include "engine/render/ImageFile.h"

namespace lumaro {

namespace {

// Returns the distance of a point from a figure, negative inside. The picture is one unit wide, and y points down.
using Figure = std::function<float(Vec2)>;

Figure Rounded(Vec2 middle, Vec2 size, float radius, float turn = 0) {
  return [=, sine = std::sin(turn), cosine = std::cos(turn)](Vec2 at) {
    const Vec2 from = at - middle;
    const Vec2 over{std::abs(from.x * cosine + from.y * sine) - size.x / 2 + radius,
                    std::abs(from.y * cosine - from.x * sine) - size.y / 2 + radius};
    return Vec2{std::max(over.x, 0.0f), std::max(over.y, 0.0f)}.Length() + std::min(std::max(over.x, over.y), 0.0f) -
           radius;
  };
}

Figure Flower(Vec2 middle, float radius, float petals = 0, float depth = 0) {
  return [=](Vec2 at) {
    const Vec2 from = at - middle;
    return from.Length() - radius * (1 + depth * std::cos(petals * std::atan2(from.x, -from.y)));
  };
}

Figure Joined(std::vector<Figure> figures) {
  return [figures = std::move(figures)](Vec2 at) {
    float nearest = 1;
    for (const Figure& figure : figures) nearest = std::min(nearest, figure(at));
    return nearest;
  };
}

Figure Without(Figure whole, Figure hole, float gap = 0) {
  return [=](Vec2 at) { return std::max(whole(at), gap - hole(at)); };
}

// Returns a convex shape. The corners must run clockwise.
Figure Convex(std::vector<Vec2> corners) {
  return [corners = std::move(corners)](Vec2 at) {
    float farthest = -1;
    for (std::size_t i = 0; i < corners.size(); ++i) {
      const Vec2 edge = corners[(i + 1) % corners.size()] - corners[i], from = at - corners[i];
      farthest = std::max(farthest, (from.x * edge.y - from.y * edge.x) / edge.Length());
    }
    return farthest;
  };
}

// Sheets of paper. Each one covers the ones before.
class Sheets {
 public:
  Sheets(int width, int height)
      : width(width), height(height), pixels(static_cast<std::size_t>(width) * height, Color{0, 0, 0, 0}) {}

  void Lay(const Figure& figure, const std::function<Color(Vec2)>& colorAt, float softness = 0) {
    const float pixel = 1 / static_cast<float>(width), edge = std::max(softness, pixel);
    for (int row = 0; row < height; ++row)
      for (int column = 0; column < width; ++column) {
        const Vec2 at{(static_cast<float>(column) + .5f) * pixel, (static_cast<float>(row) + .5f) * pixel};
        const float covered = std::clamp(.5f - figure(at) / edge, 0.0f, 1.0f);
        if (covered > 0)
          Cover(pixels[static_cast<std::size_t>(height - 1 - row) * width + column], colorAt(at), covered);
      }
  }
  void Lay(const Figure& figure, Color color, float softness = 0) {
    Lay(figure, [color](Vec2) { return color; }, softness);
  }
  void Lay(const Figure& figure, Color top, Color bottom, float from, float to) {
    Lay(figure, [=](Vec2 at) { return Mixed(top, bottom, std::clamp((at.y - from) / (to - from), 0.0f, 1.0f)); });
  }
  void LayShadow(const Figure& figure, float drop, float strength) {
    Lay([&](Vec2 at) { return figure({at.x, at.y - drop}); }, Color{0, 0, 0, strength}, 3 * drop);
  }

  std::vector<std::uint32_t> Pixels() const {
    std::vector<std::uint32_t> packed;
    for (Color color : pixels) packed.push_back(Packed(color));
    return packed;
  }

 private:
  static void Cover(Color& below, Color above, float covered) {
    const float opacity = above.a * covered, together = opacity + below.a * (1 - opacity);
    below = Mixed(below, above, opacity / together);
    below.a = together;
  }

  int width, height;
  std::vector<Color> pixels;
};

Color Shaded(Color color, float light) { return {color.r * light, color.g * light, color.b * light, color.a}; }

constexpr Vec2 kWindow{.5f, .64f};
constexpr Color kWhite{1, 1, 1, 1};

void LayBody(Sheets& sheets, Color tint) {
  const Figure body = Rounded({.5f, .62f}, {.66f, .6f}, .07f);
  sheets.LayShadow(body, .018f, .42f);
  sheets.Lay(body, tint, Shaded(tint, .55f), .36f, .95f);
  sheets.Lay(Flower(kWindow, .225f, 10, .05f), Shaded(tint, .4f), Shaded(tint, .62f), .4f, .86f);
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

Color ColorOf(std::uint32_t pixel) {
  return Rgb(static_cast<int>((pixel & 255) << 16 | (pixel & 0xff00) | (pixel >> 16 & 255)));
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
};

constexpr Venue kVenues[] = {
    {"harbour", "lagoon", LightBox::Roof::Ring, LightBox::Ground::Waves, LightBox::Figure::Boat},
    {"firs", "moss", LightBox::Roof::Petal, LightBox::Ground::Firs, LightBox::Figure::Birds},
    {"dunes", "clay", LightBox::Roof::Scallop, LightBox::Ground::Dunes, LightBox::Figure::Balloon},
    {"summit", "glacier", LightBox::Roof::Facet, LightBox::Ground::Peaks, LightBox::Figure::House}};

// Behind the road. The upper and the lower edge are transparent, so that one venue fades into the next.
RewardPicture VenueBackground(const Venue& venue) {
  static constexpr int kWidth = 440, kHeight = 480;
  return {Concat("venue_", venue.name), kWidth, kHeight, [&venue] {
            LightBox box = LightBox::FromSeed(
                7, PapersNamed(venue.papers),
                {.roof = venue.roof,
                 .ground = venue.ground,
                 .figure = venue.figure,
                 .x = .5f,
                 .y = .36f,
                 .radius = .17f,
                 .grow = 1.5f,
                 .near = .14f,
                 .figureX = .5f,
                 .figureSize = .1f});
            box.dimmedBy = 1;
            std::vector<std::uint32_t> pixels = box.Paint(kWidth, kHeight);
            for (int row = 0; row < kHeight; ++row) {
              constexpr float kFade = .22f;  // share of the height
              const float edge = static_cast<float>(std::min(row, kHeight - 1 - row)) / (kFade * kHeight);
              const float seen = std::min(edge, 1.0f);
              const auto opacity = static_cast<std::uint32_t>(255 * seen * seen * (3 - 2 * seen));
              for (int column = 0; column < kWidth; ++column) {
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

void LayGem(Sheets& sheets, Vec2 middle, float size, float turn) {
  const auto facet = [&](std::vector<Vec2> corners) {
    for (Vec2& at : corners)
      at = middle +
           Vec2{at.x * std::cos(turn) - at.y * std::sin(turn), at.x * std::sin(turn) + at.y * std::cos(turn)} * size;
    return Convex(std::move(corners));
  };
  const Figure whole = facet({{-.28f, -.4f}, {.28f, -.4f}, {.5f, -.12f}, {0, .46f}, {-.5f, -.12f}});
  sheets.LayShadow(whole, .012f, .5f);
  sheets.Lay(whole, light::kMoonEdge);
  sheets.Lay(facet({{.2f, -.12f}, {.5f, -.12f}, {0, .46f}}), Shaded(light::kMoonEdge, .72f));
  sheets.Lay(facet({{-.28f, -.4f}, {.28f, -.4f}, {.5f, -.12f}, {-.5f, -.12f}}), light::kMoon);
  sheets.Lay(facet({{-.2f, -.12f}, {.2f, -.12f}, {0, .46f}}), Mixed(light::kMoon, light::kMoonEdge, .35f));
  sheets.Lay(facet({{-.1f, -.4f}, {.1f, -.4f}, {.2f, -.12f}, {-.2f, -.12f}}), light::kMoonCore);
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

// A pile of gems. `rows` is the number of gems in each row, from the top.
RewardPicture Gems(int number, std::vector<int> rows, float size) {
  return Square(Concat("gems_", number), 320, [=](Sheets& sheets) {
    const float step = size * .46f;
    float y = .52f - step * static_cast<float>(rows.size() - 1) / 2;
    for (int count : rows) {
      for (int i = 0; i < count; ++i) {
        const float across = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        LayGem(sheets, {.5f + across * size * .72f, y}, size, across * .24f);
      }
      y += step;
    }
  });
}

}  // namespace

std::vector<RewardPicture> RewardPictures() {
  constexpr int kSheet = 640;
  std::vector<RewardPicture> pictures{
      Square("box_body", kSheet, [](Sheets& sheets) { LayBody(sheets, kWhite); }),
      Square("box_window", kSheet, LayWindow),
      Square("box_lid", kSheet, [](Sheets& sheets) { LayLid(sheets, kWhite); }),
      ClosedBox("cards", "saffron"),
      ClosedBox("cards", "glacier"),
      ClosedBox("star", "orchid"),
      ClosedBox("star", "moss"),
      Gems(1, {1}, .52f),
      Gems(2, {2}, .46f),
      Gems(3, {1, 2}, .44f),
      Gems(4, {2, 3}, .37f),
      Gems(5, {1, 2, 3}, .37f),
      Gems(6, {1, 2, 3, 4}, .3f),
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
