#include "art/Covers.h"

#include "core/text/Utf16.h"

namespace lumaro {

namespace {

using Figure = LightBox::Figure;
using Ground = LightBox::Ground;
using Roof = LightBox::Roof;

struct Motif {
  std::string_view song;  // its name in songs/catalogue.json
  Roof roof;
  Ground ground;
  Figure figure;
  float figureSize = 0.115f;
  float figureX = 0.5f;
};

constexpr Motif kMotifs[] = {
    {"kites", Roof::Petal, Ground::Dunes, Figure::Kites, 0.085f, 0.44f},
    {"volcano", Roof::Burst, Ground::Peaks, Figure::Volcano},
    {"moths", Roof::Ring, Ground::Firs, Figure::Moths},
    {"ferry", Roof::Scallop, Ground::Waves, Figure::Boat},
    {"orchard", Roof::Arch, Ground::Dunes, Figure::Orchard},
    {"postcard", Roof::Facet, Ground::Waves, Figure::Postcard},
    {"tram", Roof::Arch, Ground::Towers, Figure::Tram},
    {"comet", Roof::Facet, Ground::Peaks, Figure::Comet},
    {"minnows", Roof::Canyon, Ground::Waves, Figure::Minnows},
    {"carousel", Roof::Scallop, Ground::Dunes, Figure::Carousel},
    {"bicycle", Roof::Petal, Ground::Peaks, Figure::Bicycle},
    {"rooftop", Roof::Ring, Ground::Towers, Figure::Cat},
    {"crab", Roof::Burst, Ground::Dunes, Figure::Crab},
    {"heron", Roof::Facet, Ground::Firs, Figure::Heron},
    {"lightning", Roof::Canyon, Ground::Towers, Figure::Lightning},
    {"moon", Roof::Ring, Ground::Waves, Figure::Moon},
    {"windows", Roof::Petal, Ground::Dunes, Figure::Windows},
    {"umbrellas", Roof::Scallop, Ground::Towers, Figure::Umbrellas},
    {"overdue", Roof::Arch, Ground::Dunes, Figure::Books},
    {"comb", Roof::Canyon, Ground::Dunes, Figure::Dolls},
    {"lighthouse", Roof::Burst, Ground::Waves, Figure::Beacon}};

}  // namespace

int IdOfSong(std::string_view name) { return StringHash32(name) & 0x7fffffff; }

LightBox CoverOfSong(int songId, const Papers& papers) {
  for (const Motif& motif : kMotifs) {
    if (IdOfSong(motif.song) != songId) continue;
    const LightBox::Wishes wishes{
        .roof = motif.roof,
        .ground = motif.ground,
        .figure = motif.figure,
        .x = 0.5f,
        .y = 0.43f,
        .radius = 0.23f,
        .grow = 1.26f,
        .near = 0.14f,
        .figureX = motif.figureX,
        .figureSize = motif.figureSize};
    return LightBox::FromSeed(songId, papers, wishes);
  }
  return LightBox::FromSeed(songId, papers);
}

}  // namespace lumaro
