#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

enum class Sign;

// The widgets that screens consist of. widgets/README.md lists their names.
// In templates:
//   {"use": "widgets/LitButton", "set": {"Face": {"text": "Play"}}}
// In code:
//   Widgets::Add("LitButton", column, "Play", Sign::Play)->GetComponent<UIButton>()->AddListener(...)
struct Widgets {
  static void Provide();  // registers the components of all widgets; can be called several times

  static SceneObject* Add(std::string_view name, const Ref<Transform>& parent);
  static SceneObject* Add(std::string_view name, const Ref<Transform>& parent, std::string_view text);
  static SceneObject* Add(std::string_view name, const Ref<Transform>& parent, std::string_view text, Sign sign);
};

}  // namespace lumaro
