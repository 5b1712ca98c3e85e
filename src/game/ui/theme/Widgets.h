#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

enum class Sign;

// Everything that screens are composed of, by name. In templates:  {"use": "widgets/LitButton", "set": {"Face":
// {"text": "Play"}}} In code:  Widgets::Add("LitButton", column, "Play",
// Sign::Play)->GetComponent<UIButton>()->AddListener(...) The README beside this file lists the names.
struct Widgets {
  static void Provide();  // makes their components known; once is enough, twice does no harm

  static SceneObject* Add(std::string_view name, const Ref<Transform>& parent);
  static SceneObject* Add(std::string_view name, const Ref<Transform>& parent, std::string_view text);
  static SceneObject* Add(std::string_view name, const Ref<Transform>& parent, std::string_view text, Sign sign);
};

}  // namespace lumaro
