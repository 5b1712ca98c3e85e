#include "art/Cosmetics.h"

#include "art/Collage.h"
#include "art/LightBox.h"
#include "engine/render/ImageFile.h"

namespace lumaro {

namespace {

using Bytes = std::vector<std::uint8_t>;

// ---- Icons: animals at night in front of a lamp. The code draws only their left halves and mirrors them.

struct Animal {
  const char* name;
  const char* papers;
  void (*cut)(Collage& picture, const Papers& papers);  // starts with the darkest paper
};

void Eyes(Collage& picture, const Papers& papers, Vec2 at, float radius) {
  picture.In(light::kLampCore).Disc(at, radius).In(papers[0]).Disc(at + Vec2{0.008f, 0}, radius * 0.5f);
}

constexpr Animal kAnimals[] = {
    {"owl", "dusk", [](Collage& picture, const Papers& papers) {
       picture.Oval({0.5f, 0.78f}, {0.31f, 0.46f}).Triangle({0.2f, 0.24f}, {0.23f, 0.58f}, {0.5f, 0.38f});
       Eyes(picture.In(papers[2]).Disc({0.375f, 0.55f}, 0.125f), papers, {0.38f, 0.55f}, 0.08f);
       picture.In(light::kLampEdge).Triangle({0.455f, 0.63f}, {0.545f, 0.63f}, {0.5f, 0.74f});
     }},
    {"cat", "lagoon", [](Collage& picture, const Papers& papers) {
       picture.Oval({0.5f, 0.62f}, {0.3f, 0.25f}).Oval({0.5f, 1.05f}, {0.25f, 0.3f}).Triangle({0.23f, 0.2f}, {0.21f, 0.58f}, {0.48f, 0.4f});
       picture.In(light::kLamp).Oval({0.38f, 0.59f}, {0.07f, 0.05f}, 15).In(papers[0]).Oval({0.385f, 0.59f}, {0.018f, 0.05f});
       picture.In(papers[3]).Triangle({0.46f, 0.68f}, {0.54f, 0.68f}, {0.5f, 0.73f}).Stroke({{0.36f, 0.71f}, {0.23f, 0.73f}}, 0.014f);
     }},
    {"fox", "ember", [](Collage& picture, const Papers& papers) {
       picture.In(papers[1]).Oval({0.5f, 1.05f}, {0.26f, 0.32f}).Oval({0.5f, 0.56f}, {0.28f, 0.19f});
       picture.Triangle({0.22f, 0.16f}, {0.23f, 0.54f}, {0.48f, 0.4f}).Triangle({0.13f, 0.62f}, {0.5f, 0.4f}, {0.5f, 0.87f});
       picture.In(papers[5]).Triangle({0.13f, 0.62f}, {0.41f, 0.65f}, {0.49f, 0.86f}).In(papers[0]).Disc({0.5f, 0.84f}, 0.045f);
       picture.In(light::kLamp).Oval({0.38f, 0.56f}, {0.05f, 0.026f}, 25);
     }},
    {"hare", "moss", [](Collage& picture, const Papers& papers) {
       picture.Oval({0.5f, 0.7f}, {0.23f, 0.21f}).Oval({0.5f, 1.1f}, {0.25f, 0.28f}).Oval({0.38f, 0.33f}, {0.075f, 0.24f}, -10);
       Eyes(picture.In(papers[2]).Oval({0.38f, 0.33f}, {0.03f, 0.16f}, -10), papers, {0.4f, 0.67f}, 0.045f);
       picture.In(papers[4]).Triangle({0.465f, 0.75f}, {0.535f, 0.75f}, {0.5f, 0.79f});
     }},
    {"bear", "glacier", [](Collage& picture, const Papers& papers) {
       picture.Oval({0.5f, 0.6f}, {0.29f, 0.27f}).Oval({0.5f, 1.05f}, {0.38f, 0.3f}).Disc({0.28f, 0.36f}, 0.1f);
       Eyes(picture.In(papers[2]).Disc({0.28f, 0.36f}, 0.045f).Oval({0.5f, 0.7f}, {0.125f, 0.1f}), papers, {0.38f, 0.54f}, 0.04f);
       picture.Oval({0.5f, 0.67f}, {0.05f, 0.035f});
     }},
    {"moth", "orchid", [](Collage& picture, const Papers& papers) {
       picture.In(papers[1]).Oval({0.36f, 0.68f}, {0.15f, 0.1f}, -45).In(papers[0]).Oval({0.3f, 0.46f}, {0.22f, 0.13f}, 28);
       picture.Oval({0.5f, 0.56f}, {0.045f, 0.2f}).Bow({0.49f, 0.38f}, {0.39f, 0.22f}, -0.03f, 0.018f);
       Eyes(picture, papers, {0.26f, 0.44f}, 0.055f);
     }},
    {"frog", "reef", [](Collage& picture, const Papers& papers) {
       picture.Oval({0.5f, 0.66f}, {0.35f, 0.22f}).Oval({0.5f, 1.05f}, {0.33f, 0.3f}).Disc({0.33f, 0.44f}, 0.12f);
       Eyes(picture, papers, {0.33f, 0.44f}, 0.07f);
       picture.In(papers[3]).Bow({0.3f, 0.66f}, {0.7f, 0.66f}, 0.08f, 0.025f);
     }},
    {"mouse", "saffron", [](Collage& picture, const Papers& papers) {
       picture.Oval({0.5f, 0.64f}, {0.21f, 0.22f}).Oval({0.5f, 1.08f}, {0.22f, 0.3f}).Disc({0.28f, 0.39f}, 0.16f);
       Eyes(picture.In(papers[2]).Disc({0.28f, 0.39f}, 0.1f), papers, {0.42f, 0.61f}, 0.04f);
       picture.In(papers[3]).Disc({0.5f, 0.74f}, 0.035f);
     }}};

Bytes Icon(const Animal& animal) {
  constexpr int kSide = 192;
  const Papers& papers = PapersNamed(animal.papers);
  Collage picture(kSide, kSide, kSide);
  picture.In(papers[3]).Disc({0.5f, 0.5f}, 1).In(papers[4]).Disc({0.5f, 0.48f}, 0.44f).In(papers[5]).Disc({0.5f, 0.46f}, 0.33f);
  animal.cut(picture.Mirrored(/*twice=*/true).In(papers[0]), papers);
  return picture.Png();
}

// ---- Calling cards: light boxes whose lamp is on the right, so that the player's name can be read on the left.

struct Card {
  const char* name;
  const char* papers;
  LightBox::Roof roof;
  LightBox::Ground ground;
  LightBox::Figure figure;
  float figureSize = 0.16f;
};

constexpr Card kCards[] = {
    {"harbour", "lagoon", LightBox::Roof::Ring, LightBox::Ground::Waves, LightBox::Figure::Boat},
    {"dunes", "clay", LightBox::Roof::Scallop, LightBox::Ground::Dunes, LightBox::Figure::Balloon},
    {"firs", "dusk", LightBox::Roof::Petal, LightBox::Ground::Firs, LightBox::Figure::Birds},
    {"summit", "glacier", LightBox::Roof::Facet, LightBox::Ground::Peaks, LightBox::Figure::House},
    {"rooftops", "orchid", LightBox::Roof::Ring, LightBox::Ground::Towers, LightBox::Figure::Kites, 0.1f},
    {"beacon", "ember", LightBox::Roof::Burst, LightBox::Ground::Waves, LightBox::Figure::Beacon}};

Bytes Banner(const Card& card) {
  constexpr int kWidth = 704, kHeight = 200;
  const LightBox::Wishes wishes{.roof = card.roof, .ground = card.ground, .figure = card.figure, .x = 0.84f, .y = 0.42f,
                                .radius = 0.3f, .grow = 1.55f, .near = 0.16f, .figureX = 0.86f, .figureSize = card.figureSize};
  return EncodeJpeg(LightBox::FromSeed(7, PapersNamed(card.papers), wishes).Paint(kWidth, kHeight), kWidth, kHeight);
}

// ---- Emojis: one lamp with several faces. Each piece has its own square in the atlas.

constexpr int kPiece = 160;  // pixels

struct Piece {
  const char* name;
  void (*cut)(Collage& picture);  // starts with dark paper, mirrored
};

constexpr Piece kPieces[] = {
    {"head", [](Collage& it) {
       it.In(light::kLampEdge).Disc({0.5f, 0.5f}, 0.47f).In(light::kLamp).Disc({0.5f, 0.475f}, 0.445f);
       it.In(Mixed(light::kLamp, light::kLampCore, 0.6f)).Disc({0.5f, 0.42f}, 0.34f);
     }},
    {"open", [](Collage& it) { it.Oval({0.35f, 0.42f}, {0.05f, 0.07f}); }},
    {"glad", [](Collage& it) { it.Bow({0.26f, 0.44f}, {0.42f, 0.44f}, -0.07f, 0.05f); }},
    {"shut", [](Collage& it) { it.Bow({0.26f, 0.44f}, {0.42f, 0.44f}, 0.04f, 0.045f); }},
    {"wink", [](Collage& it) { it.Mirrored(/*twice=*/false).Oval({0.35f, 0.42f}, {0.05f, 0.07f}).Bow({0.57f, 0.44f}, {0.74f, 0.43f}, -0.04f, 0.05f); }},
    {"shades", [](Collage& it) { it.Oval({0.33f, 0.42f}, {0.14f, 0.1f}).Stroke({{0.12f, 0.35f}, {0.5f, 0.35f}}, 0.06f); }},
    {"hearts", [](Collage& it) {
       it.In(light::kBad).Disc({0.28f, 0.37f}, 0.058f).Disc({0.38f, 0.37f}, 0.058f).Triangle({0.232f, 0.4f}, {0.428f, 0.4f}, {0.33f, 0.52f});
     }},
    {"smile", [](Collage& it) { it.Bow({0.34f, 0.62f}, {0.66f, 0.62f}, 0.09f, 0.05f); }},
    {"laugh", [](Collage& it) { it.Oval({0.5f, 0.66f}, {0.17f, 0.11f}).In(light::kBad).Oval({0.5f, 0.715f}, {0.09f, 0.045f}); }},
    {"gasp", [](Collage& it) { it.Oval({0.5f, 0.68f}, {0.07f, 0.09f}); }}};

// The origin of the body is its lowest point, so that it is squashed towards the ground.
constexpr const char* kMoves = R"("animations": {
  "cheer": {"slots": {"eyes": {"show": [[0, "glad"]]}, "mouth": {"show": [[0, "laugh"]]}},
    "bones": {"body": {"move": [[0, 0, 0], [0.2, 0, 12], [0.4, 0, 0], [0.7, 0, 0]], "scale": [[0, 1, 1], [0.4, 1, 1], [0.5, 1.06, 0.92], [0.7, 1, 1]]}}},
  "wink": {"slots": {"eyes": {"show": [[0, "wink"], [1.3, "open"]]}},
    "bones": {"body": {"turn": [[0, 0], [0.2, -7], [1.1, -7], [1.3, 0], [1.8, 0]]}}},
  "cool": {"slots": {"eyes": {"show": [[0, "shades"]]}}, "bones": {"body": {"turn": [[0, -4], [0.5, 4], [1, -4]]}}},
  "wow": {"slots": {"mouth": {"show": [[0, "gasp"]]}},
    "bones": {"body": {"scale": [[0, 1, 1], [0.15, 0.95, 1.07], [0.9, 0.95, 1.07], [1.2, 1, 1], [1.5, 1, 1]]}}},
  "yawn": {"slots": {"eyes": {"show": [[0, "shut"]]}, "mouth": {"show": [[0, "gasp"], [1.4, "smile"]]}},
    "bones": {"body": {"turn": [[0, 0], [1, 8], [2.4, 0]]}}},
  "love": {"slots": {"eyes": {"show": [[0, "hearts"]]}},
    "bones": {"body": {"scale": [[0, 1, 1], [0.12, 1.06, 1.06], [0.3, 1, 1], [0.42, 1.06, 1.06], [0.6, 1, 1], [1.1, 1, 1]]}}}})";

void CutMoonHead(Collage& it) {
  it.In(PapersNamed("glacier")[3]).Disc({0.5f, 0.5f}, 0.47f).In(light::kMoon).Disc({0.5f, 0.475f}, 0.445f);
}

// The first piece is the head, which cutHead draws.
void AddEmojis(std::vector<ShippedFile>& files, const std::string& name, void (*cutHead)(Collage& picture)) {
  Collage picture(kPiece * std::size(kPieces), kPiece, kPiece);
  std::string atlas, pieces;
  for (int place = 0; const Piece& piece : kPieces) {
    const auto cut = place == 0 ? cutHead : piece.cut;
    cut(picture.At({static_cast<float>(place), 0}).Mirrored(/*twice=*/true).In(PapersNamed("dusk")[0]));
    atlas += Concat(piece.name, " ", kPiece * place++, " 0 ", kPiece, " ", kPiece, "\n");
    pieces += Concat(pieces.empty() ? "" : ", ", '"', piece.name, R"(": {"piece": ")", piece.name, R"(", "at": [0, )", kPiece / 2,
                     R"(], "size": [)", kPiece, ", ", kPiece, "]}");
  }
  const std::string skeleton = Concat(R"({"bones": [{"name": "body"}], "slots": [{"name": "head", "bone": "body", "shows": "head"},
    {"name": "eyes", "bone": "body", "shows": "open"}, {"name": "mouth", "bone": "body", "shows": "smile"}],
    "skins": {"lamp": {"head": {)", pieces, R"(}, "eyes": {)", pieces, R"(}, "mouth": {)", pieces, "}}}, ", kMoves, "}");
  files.push_back({name + "-picture", picture.Png()});
  files.push_back({name + "-atlas", Bytes(atlas.begin(), atlas.end())});
  files.push_back({name + "-skeleton", Bytes(skeleton.begin(), skeleton.end())});
}

// ---- Track skins: three lanes side by side, each one unit wide. Their patterns are darker than every note.

constexpr int kLaneLength = 6;  // units

struct Skin {
  const char* name;
  const char* papers;
  void (*cut)(Collage& picture, int count);  // draws one square of a lane; `count` numbers the squares of all lanes
};

constexpr Skin kSkins[] = {
    {"paper", "dusk", [](Collage&, int) {}},
    {"tide", "lagoon", [](Collage& it, int) {
       for (float y : {0.2f, 0.7f}) it.Bow({0.04f, y}, {0.5f, y}, 0.12f, 0.045f).Bow({0.5f, y}, {0.96f, y}, 0.12f, 0.045f);
     }},
    {"embers", "ember", [](Collage& it, int) {
       it.Stroke({{0.5f, 0.06f}, {0.88f, 0.5f}, {0.5f, 0.94f}, {0.12f, 0.5f}, {0.5f, 0.06f}}, 0.04f).Disc({0.5f, 0.5f}, 0.07f);
     }},
    {"starlight", "glacier", [](Collage& it, int count) {
       const Vec2 star{0.25f + static_cast<float>(count * 7 % 5) / 8, 0.25f + static_cast<float>(count * 5 % 7) / 12};
       it.Oval(star, {0.16f, 0.025f}).Oval(star, {0.025f, 0.16f}).Disc(star, 0.05f).Disc({1 - star.y, star.x}, 0.025f);
     }}};

Bytes Lanes(const Skin& skin) {
  constexpr int kLane = 96;  // pixels
  const Papers& papers = PapersNamed(skin.papers);
  Collage picture(3 * kLane, kLaneLength * kLane, kLane);
  auto stripe = [&](float x, float width) { picture.Stroke({{x, 0}, {x, kLaneLength}}, width); };
  picture.In(papers[0]);
  stripe(1.5f, 3);
  picture.In(Mixed(papers[0], papers[2], 0.3f));
  stripe(1.5f, 1);
  const Color pattern = Mixed(papers[2], papers[3], 0.5f);  // still seen on a small picture in the shop
  for (int square = 0; square < 3 * kLaneLength; ++square)
    skin.cut(picture.At({static_cast<float>(square % 3), static_cast<float>(square / 3)}).In(pattern), square);
  picture.At({0, 0}).In(papers[3]);
  for (float rail : {0.0f, 1.0f, 2.0f, 3.0f}) stripe(rail, rail == 0 || rail == 3 ? 0.06f : 0.02f);
  return picture.Png();
}

// A skin as a small picture: one square of a lane between its rails, in lighter papers than on the track.
Bytes SkinIcon(const Skin& skin) {
  constexpr int kSide = 192;  // pixels
  const Papers& papers = PapersNamed(skin.papers);
  Collage picture(kSide, kSide, kSide);
  picture.In(Mixed(papers[1], papers[2], 0.5f)).Stroke({{0.5f, 0}, {0.5f, 1}}, 1);
  skin.cut(picture.In(papers[4]), 0);
  picture.In(papers[3]);
  for (float rail : {0.0f, 1.0f}) picture.Stroke({{rail, 0}, {rail, 1}}, 0.12f);
  return picture.Png();
}

// ---- What two skins show behind the track. A unit is the width of each picture.

// It must be seen in front of the light box of any song.
Bytes NightSky() {
  Collage picture(540, 540, 540);
  for (int count = 1; count <= 40; ++count) {
    const Vec2 star{static_cast<float>(count * 37 % 101) / 101, static_cast<float>(count * count * 13 % 89) / 100};
    const float size = 0.008f + 0.004f * static_cast<float>(count % 4);
    picture.In(count % 3 == 0 ? light::kMoon : light::kMoonCore).Oval(star, {size, size / 5}).Oval(star, {size / 5, size}).Disc(star, size / 3);
  }
  return picture.Png();
}

Bytes Moon() {
  const Papers& papers = PapersNamed("glacier");
  Collage moon(128, 128, 128);
  moon.In(papers[3]).Disc({0.5f, 0.5f}, 0.49f).In(papers[4]).Disc({0.48f, 0.48f}, 0.45f).In(Mixed(papers[4], papers[3], 0.4f));
  for (const Vec3& crater : {Vec3{0.33f, 0.34f, 0.11f}, {0.64f, 0.27f, 0.06f}, {0.6f, 0.6f, 0.14f}, {0.3f, 0.66f, 0.07f}, {0.78f, 0.45f, 0.045f}})
    moon.Disc({crater.x, crater.y}, crater.z);
  return moon.Png();
}

Bytes Shore() {
  const Papers& papers = PapersNamed("lagoon");
  Collage picture(640, 320, 640);
  for (int row = 0; row < 3; ++row) {
    picture.In(Mixed(papers[2], papers[0], static_cast<float>(row + 1) / 3));
    for (int wave = 0; wave <= 12; ++wave)
      picture.Oval({(static_cast<float>(wave) + static_cast<float>(row % 2) / 2) / 12, 0.36f + 0.07f * static_cast<float>(row)}, {0.07f, 0.2f});
  }
  return picture.Png();
}

}  // namespace

std::vector<ShippedFile> MakeCosmeticFiles() {
  std::vector<ShippedFile> files;
  for (const Animal& animal : kAnimals) files.push_back({Concat("icon-", animal.name), Icon(animal)});
  for (const Card& card : kCards) files.push_back({Concat("card-", card.name), Banner(card)});
  for (const Skin& skin : kSkins) {
    files.push_back({Concat("lanes-", skin.name), Lanes(skin)});
    files.push_back({Concat("lane-icon-", skin.name), SkinIcon(skin)});
  }
  files.push_back({"sky-starlight", NightSky()});
  files.push_back({"moon-starlight", Moon()});
  files.push_back({"shore-tide", Shore()});
  AddEmojis(files, "emoji", kPieces[0].cut);
  return files;
}

std::vector<ShippedFile> MakeServedCosmeticFiles() {
  std::vector<ShippedFile> files;
  AddEmojis(files, "moon", &CutMoonHead);
  for (const Skin& skin : kSkins) files.push_back({Concat("lane-icon-", skin.name), SkinIcon(skin)});
  return files;
}

}  // namespace lumaro
