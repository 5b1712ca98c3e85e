#include "game/robot/careless/LookLog.h"

#include <gtest/gtest.h>

#include "core/testing/TemporaryFiles.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/ui/widgets/Icon.h"

namespace lumaro {

// Returns the lines that have changed since the moment before.
static std::string Changed(std::vector<std::string>& before, const std::string& file) {
  std::ifstream lines(file);
  std::vector<std::string> now;
  for (std::string line; std::getline(lines, line);)
    if (line.find('\t') == line.npos) now.clear();  // a new moment
    else now.push_back(line);
  std::string changed;
  for (const std::string& line : now)
    if (std::ranges::count(before, line) == 0) changed += line.substr(0, line.find(' ')) + " ";
  before = now;
  return changed;
}

// Fills the picture that letters and icons share, until it is replaced by a larger one.
static void FillLetters() {
  GlyphAtlas& letters = GlyphAtlas::Current();
  const int before = letters.Generation();
  for (int shape = 0; letters.Generation() == before; ++shape)
    letters.FindPainted(/*family=*/-9, shape, /*pixelsWide=*/200, [] { return std::vector<std::uint32_t>(200 * 200); });
}

TEST(LookLog, NoticesWhatAPersonWouldSee) {
  Screen::Tell({.width = 540, .height = 960, .insets = {}});
  SceneObject::Create("Camera")->AddComponent<Camera>();
  auto* canvas = SceneObject::Create("Page")->AddComponent<Canvas>();
  auto* badge = SceneObject::Create("Badge", canvas->Placement())->AddComponent<Image>();
  auto* icon = SceneObject::Create("Icon", canvas->Placement())->AddComponent<Icon>();
  icon->SetShown(Sign::Play);
  auto* note = SceneObject::Create("Note")->AddComponent<MeshRenderer>();
  const Ref<Mesh> tile = Mesh::Create("Tile");
  tile->SetVertices(std::vector<Vec3>{{0, 0, 5}, {1, 0, 5}, {0, 1, 5}});
  tile->SetTriangles(std::vector<int>{0, 1, 2});
  note->GetComponent<MeshHolder>()->SetSharedMesh(tile);
  note->SetSharedMaterial(Material::Create(Shader::Find("Sprites/Default")));

  const TemporaryFiles files;
  const std::string file = files.DataFolder() + "/looks";
  const struct {
    const char* what;
    std::function<void()> change;
    const char* changed;
  } cases[] = {
      {"the start", [] {}, "Page/Badge Page/Icon Note "},
      {"nothing", [] {}, ""},
      {"the place of an icon among the letters", &FillLetters, ""},
      {"an icon", [&] { icon->SetShown(Sign::Pause); }, "Page/Icon "},
      {"a colour", [&] { badge->SetTint({1, 0, 0, 1}); }, "Page/Badge "},
      {"the place of a note", [&] { note->Placement()->SetPosition({0, 0.5f, 0}); }, "Note "},
      {"the colour of a note", [&] { note->OwnMaterial()->SetColor({1, 0, 0, 1}); }, "Note "}};
  LookLog looks(file);
  std::vector<std::string> before;
  for (const auto& c : cases) {
    c.change();
    looks.Add(c.what);
    EXPECT_EQ(Changed(before, file), c.changed) << c.what;
  }
}

}  // namespace lumaro
