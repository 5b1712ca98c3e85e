#include <filesystem>

#include "art/SongArt.h"
#include "engine/assets/Resources.h"
#include "engine/render/Screen.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Layout.h"
#include "game/GameComponents.h"
#include "game/config/Config.h"
#include "game/config/VantorConfigHandle.h"
#include "game/robot/BuiltContentForTests.h"
#include "game/robot/careless/TextCheck.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

// Shows each screen on a narrow phone, with the texts of its template. tools/tap-all also checks the texts that the
// game fills in.
class TextsOfTemplates : public testing::TestWithParam<const char*> {};

TEST_P(TextsOfTemplates, FitOnANarrowPhone) {
  static BuiltContent files;
  AppFiles::Install(&files);
  RegisterGameComponents();
  ProvideSongArt();
  const std::filesystem::path folder = "content/resources";
  Resources::AddFolder(folder);
  Screen::Tell(Screen::Device{.width = 360, .height = 780});
  Config::Handles().LangConfigHandle->ApplyConfigToLang();
  Lang::SetLanguage(GetParam());

  SceneObject* canvas = SceneObject::Create("Canvas");
  canvas->SetActive(false);
  canvas->AddComponent<CanvasScaler>()->match = 0.5f;  // as in Managed/GameCanvas
  canvas->SetActive(true);
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder / "Managed")) {
    if (file.path().extension() != ".json") continue;
    const std::string name = file.path().lexically_relative(folder).replace_extension();
    const Ref<SceneObject> original = Resources::Load<SceneObject>(name);
    if (!original || !original->GetComponent<UIScreen>()) continue;
    SceneObject* screen = Instantiate(*original, canvas->Transform());
    for (SwayText* label : screen->GetComponentsInChildren<SwayText>(/*includeInactive=*/true)) label->Refresh();
    for (auto* group : screen->GetComponentsInChildren<CanvasGroup>()) group->SetAlpha(1);  // ends the fading
    Layout::RebuildNow(*As<RectTransform>(canvas->Transform()));
    for (const std::string& fault : TextCheck::Faults()) ADD_FAILURE() << name << ": " << fault;
    DestroyImmediate(screen);
  }
}

INSTANTIATE_TEST_SUITE_P(Languages, TextsOfTemplates, testing::Values("en", "de"));

}  // namespace lumaro
