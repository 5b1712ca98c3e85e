#include "art/NewsPictures.h"

#include "art/LightBox.h"
#include "engine/render/ImageFile.h"

namespace lumaro {

namespace {

using Roof = LightBox::Roof;
using Ground = LightBox::Ground;
using Figure = LightBox::Figure;

struct Motif {
  const char* name;
  const char* papers;
  Roof roof;
  Ground ground;
  Figure figure;
};

constexpr Motif kMotifs[] = {
    {"news-welcome", "saffron", Roof::Petal, Ground::Dunes, Figure::Balloon},
    {"news-gift", "orchid", Roof::Burst, Ground::Towers, Figure::Kites},
    {"news-light", "lagoon", Roof::Scallop, Ground::Waves, Figure::Boat},
    {"news-timing", "glacier", Roof::Facet, Ground::Peaks, Figure::Birds},
    {"promo-help", "moss", Roof::Arch, Ground::Firs, Figure::House},
    {"promo-shop", "ember", Roof::Ring, Ground::Towers, Figure::Balloon},
    {"promo-return", "dusk", Roof::Scallop, Ground::Waves, Figure::Beacon}};

LightBox BoxOf(const Motif& motif) {
  const LightBox::Wishes wishes{
      .roof = motif.roof,
      .ground = motif.ground,
      .figure = motif.figure,
      .x = 0.5f,
      .y = 0.42f,
      .radius = 0.24f,
      .grow = 1.5f,
      .near = 0.16f,
      .figureX = 0.52f,
      .figureSize = 0.15f};
  return LightBox::FromSeed(23, PapersNamed(motif.papers), wishes);
}

std::vector<std::uint8_t> Picture(const Motif& motif) {
  constexpr int kWidth = 864, kHeight = 360;
  return EncodeJpeg(BoxOf(motif).Paint(kWidth, kHeight), kWidth, kHeight);
}

}  // namespace

std::vector<ShippedFile> MakeNewsFiles() {
  std::vector<ShippedFile> files;
  for (const Motif& motif : kMotifs) files.push_back({motif.name, Picture(motif)});
  return files;
}

}  // namespace lumaro
