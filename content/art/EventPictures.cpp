#include "art/EventPictures.h"

#include "art/Collage.h"
#include "art/Drawings.h"
#include "art/LightBox.h"
#include "engine/render/ImageFile.h"

namespace lumaro {

namespace {

struct Event {
  const char* name;
  const char* papers;
  LightBox::Roof roof;
  LightBox::Ground ground;
  LightBox::Figure figure;
  float figureSize;                                         // on the banner
  void (*cutTile)(Collage& picture, const Papers& papers);  // draws the left half; null: the event has no item on notes
};

constexpr Event kEvents[] = {
    {"fireflies", "moss", LightBox::Roof::Petal, LightBox::Ground::Firs, LightBox::Figure::Tree, 0.16f,
     [](Collage& picture, const Papers& papers) {
       picture.In(papers[2]).Oval({0.5f, 0.68f}, {0.23f, 0.28f}).In(light::kLamp).Oval({0.5f, 0.68f}, {0.18f, 0.23f});
       picture.In(light::kLampCore)
           .Oval({0.5f, 0.72f}, {0.11f, 0.14f})
           .In(papers[3])
           .Oval({0.28f, 0.46f}, {0.25f, 0.11f}, -35);
       picture.Oval({0.5f, 0.29f}, {0.13f, 0.13f}).Bow({0.47f, 0.2f}, {0.33f, 0.06f}, -0.03f, 0.035f);
     }},
    {"lanterns", "reef", LightBox::Roof::Scallop, LightBox::Ground::Waves, LightBox::Figure::Boat, 0.16f,
     [](Collage& picture, const Papers& papers) {
       picture.In(papers[3]).Oval({0.5f, 0.5f}, {0.38f, 0.32f}).In(papers[4]).Oval({0.5f, 0.5f}, {0.26f, 0.32f});
       picture.In(light::kLampCore)
           .Oval({0.5f, 0.5f}, {0.12f, 0.3f})
           .In(papers[2])
           .Stroke({{0.5f, 0.05f}, {0.5f, 0.16f}}, 0.04f);
       picture.Stroke({{0.37f, 0.19f}, {0.5f, 0.19f}}, 0.09f).Stroke({{0.37f, 0.81f}, {0.5f, 0.81f}}, 0.09f);
       picture.In(papers[3]).Triangle({0.5f, 0.84f}, {0.44f, 0.98f}, {0.56f, 0.98f});
     }},
    {"contest", "orchid", LightBox::Roof::Burst, LightBox::Ground::Towers, LightBox::Figure::Kites, 0.1f, nullptr}};

// The lamp is on the right, because the event's name is written over the dark left side.
std::vector<std::uint8_t> Banner(const Event& event, int seed) {
  constexpr int kWidth = 900, kHeight = 300;
  const LightBox::Wishes wishes{
      .roof = event.roof,
      .ground = event.ground,
      .figure = event.figure,
      .x = 0.84f,
      .y = 0.42f,
      .radius = 0.24f,
      .grow = 1.5f,
      .near = 0.16f,
      .figureX = 0.85f,
      .figureSize = event.figureSize};
  return EncodeJpeg(
      LightBox::FromSeed(seed, PapersNamed(event.papers), wishes).Paint(kWidth, kHeight), kWidth, kHeight);
}

// Each season has one large scene: for its own page, its pass and the shop. Something of the season hangs in front of
// it.
struct Season {
  const char* name;
  const char* papers;
  LightBox::Roof roof;
  LightBox::Ground ground;
  LightBox::Figure figure;
  void (*hang)(Sheets& sheets, Vec2 top, float size);
};

void HangLantern(Sheets& sheets, Vec2 top, float size) {
  Draw(sheets, Drawing::PaperLantern, top + Vec2{0, size / 2}, size);
}

void HangFlag(Sheets& sheets, Vec2 top, float size) {
  const float half = size * .42f;
  const Figure flag = Convex({{top.x - half, top.y}, {top.x + half, top.y}, {top.x, top.y + size}});
  sheets.LayShadow(flag, .006f, .4f);
  sheets.Lay(flag, light::kLampCore, Rgb(0xf3b98a), top.y, top.y + size);
  sheets.Lay(Shared(flag, Rounded({top.x, top.y + size * .3f}, {1, size * .16f}, 0)), light::kBad);
}

void HangApple(Sheets& sheets, Vec2 top, float size) {
  const Vec2 middle = top + Vec2{0, size * .55f};
  const Figure apple =
      Joined({Flower(middle - Vec2{size * .13f, 0}, size * .33f), Flower(middle + Vec2{size * .13f, 0}, size * .33f)});
  sheets.LayShadow(apple, .006f, .4f);
  sheets.Lay(apple, Rgb(0xff8a5c), Rgb(0xc53829), top.y + size * .2f, top.y + size);
  sheets.Lay(Flower(middle - Vec2{size * .2f, size * .12f}, size * .07f), Rgb(0xffe1c0));
  sheets.Lay(
      Rounded(top + Vec2{size * .14f, size * .12f}, {size * .34f, size * .15f}, size * .07f, -.5f), Rgb(0xb8d05a));
}

constexpr Season kSeasons[] = {
    {"lanterns", "reef", LightBox::Roof::Scallop, LightBox::Ground::Waves, LightBox::Figure::Boat, &HangLantern},
    {"tide", "lagoon", LightBox::Roof::Ring, LightBox::Ground::Waves, LightBox::Figure::Beacon, &HangFlag},
    {"orchards", "moss", LightBox::Roof::Petal, LightBox::Ground::Dunes, LightBox::Figure::Orchard, &HangApple}};

std::vector<std::uint8_t> SeasonScene(const Season& season) {
  constexpr int kWidth = 1000, kHeight = 400;
  const LightBox::Wishes wishes{
      .roof = season.roof,
      .ground = season.ground,
      .figure = season.figure,
      .x = 0.5f,
      .y = 0.46f,
      .radius = 0.26f,
      .grow = 1.46f,
      .near = 0.16f,
      .figureX = 0.5f,
      .figureSize = 0.15f};
  Sheets sheets(kWidth, kHeight);
  sheets.LayPicture(LightBox::FromSeed(/*seed=*/5, PapersNamed(season.papers), wishes).Paint(kWidth, kHeight));
  // They hang from a string that sags between its three nails. Sizes are shares of the picture's width.
  constexpr struct {
    float x, size;
  } kHung[] = {{.06f, .075f}, {.17f, .1f}, {.29f, .07f}, {.71f, .07f}, {.83f, .1f}, {.94f, .075f}};
  const Color string = PapersNamed(season.papers)[0];
  const auto stringAt = [](float x) { return .012f + .055f * std::sin(std::fmod(x, .5f) * 6.2831853f); };
  sheets.Lay([&](Vec2 at) { return std::abs(at.y - stringAt(at.x)) - .0014f; }, string);
  for (const auto& [x, size] : kHung) {
    const float top = stringAt(x);
    sheets.Lay(Rounded({x, top + .012f}, {.0028f, .024f}, 0), string);
    season.hang(sheets, {x, top + .02f}, size);
  }
  return EncodeJpeg(sheets.Pixels(), kWidth, kHeight);
}

std::vector<std::uint8_t> Tile(const Event& event) {
  constexpr int kSide = 192;
  Collage picture(kSide, kSide, kSide);
  event.cutTile(picture.Mirrored(/*twice=*/true), PapersNamed(event.papers));
  return picture.Png();
}

}  // namespace

std::vector<ShippedFile> MakeEventFiles() {
  std::vector<ShippedFile> files;
  for (const Event& event : kEvents) {
    files.push_back({Concat("event-", event.name), Banner(event, /*seed=*/11)});
    if (!event.cutTile) continue;
    files.push_back({Concat("tile-", event.name), Tile(event)});
  }
  for (const Season& season : kSeasons) files.push_back({Concat("season-", season.name), SeasonScene(season)});
  return files;
}

std::vector<ShippedFile> MakeServedEventFiles() {
  std::vector<ShippedFile> files;
  for (const Event& event : kEvents)
    if (event.cutTile) files.push_back({Concat("event-", event.name, "-2"), Banner(event, /*seed=*/23)});
  return files;
}

}  // namespace lumaro
