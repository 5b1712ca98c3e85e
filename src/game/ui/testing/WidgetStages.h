#pragma once
// Helpers for stages and tests of widgets. They provide the theme, the game's texts and templates, and a page for the
// widgets.
#include "core/storage/Files.h"
#include "data/DrovikJson.h"
#include "engine/assets/Resources.h"
#include "engine/stage/Stage.h"
#include "game/app/GameObjectUtils.h"
#include "game/text/SwayLang.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/Face.h"
#include "model/sharedlang.h"

namespace lumaro {

// Loads the English texts from these files in content/LangConfig.
inline void UseTexts(std::initializer_list<const char*> files) {
  static Static<DrovikRoot> root;
  static Static<Ptr<LangConfig>> all;
  auto read = [](const char* name) {
    const std::string path = Concat("content/LangConfig/", name, ".json");
    const std::optional<Bytes> bytes = ReadFile(path);
    if (!bytes) throw Error(Concat("There is no ", path, ". Stages need the game's repository."));
    return DrovikJson::Deserialize<LangConfig>(std::string(bytes->begin(), bytes->end()), *root);
  };
  *all = read("languages");
  for (const char* name : files) {
    const Ptr<LangConfig> part = read(name);
    for (Translation& row : part->translations) (*all)->translations.Add(Ptr(&row));
  }
  SwayLang::Init(**all, New<MemoryPrefsStorage>(), [] { return std::string("en"); });
}

// Registers the widgets of src/game/ui/widgets, and makes all other templates of the game available.
inline void UseWidgets() {
  Widgets::Provide();
  Resources::AddFolder("content/resources");
}

// Shows the widgets one below the other. "children" is the JSON of their templates. Use FindInChildren or PartOf to get
// them.
inline SceneObject& ShowWidgets(Stage& stage, std::string_view children) {
  UseWidgets();
  ObjectTemplate::Provide(
      "stages/widgets", Concat(R"({"use": "widgets/Ground", "components": [{"type": "VerticalLayoutGroup", "fields": {
      "alignment": [0.5, 0.5], "spacing": 48, "padding": {"left": 48, "right": 48}}}], "children": [)",
                               children, "]}"));
  return *stage.Show("stages/widgets");
}

template <class T> T* PartOf(SceneObject& page, std::string_view name) {
  return FindInChildren(page, name)->GetComponent<T>();
}
inline const std::string& Says(const Component* widget) { return widget->GetComponent<Face>()->Text(); }

}  // namespace lumaro
