#include "art/EventPictures.h"

#include "art/Collage.h"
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

// A season's picture, for its songs (wide) and its pass.
std::vector<std::uint8_t> SeasonPicture(int width, int height, float lampX) {
  const LightBox::Wishes wishes{
      .roof = LightBox::Roof::Scallop,
      .ground = LightBox::Ground::Waves,
      .figure = LightBox::Figure::Boat,
      .x = lampX,
      .y = 0.4f,
      .radius = 0.2f,
      .grow = 1.5f,
      .near = 0.16f,
      .figureSize = 0.13f};
  return EncodeJpeg(LightBox::FromSeed(/*seed=*/5, PapersNamed("reef"), wishes).Paint(width, height), width, height);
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
  files.push_back({"season-lanterns-songs", SeasonPicture(800, 184, /*lampX=*/0.75f)});
  files.push_back({"season-lanterns-pass", SeasonPicture(600, 400, /*lampX=*/0.5f)});
  return files;
}

std::vector<ShippedFile> MakeServedEventFiles() {
  std::vector<ShippedFile> files;
  for (const Event& event : kEvents)
    if (event.cutTile) files.push_back({Concat("event-", event.name, "-2"), Banner(event, /*seed=*/23)});
  return files;
}

}  // namespace lumaro
