#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/Icon.h"

namespace lumaro {

// The content of a widget: a text, an optional smaller text and an icon. Screens and templates only set this component:
//   {"use": "widgets/LitButton", "name": "Play", "set": {"Face": {"textKey": "play", "sign": "Play"}}}
// Parts without content are hidden.
class Face final : public Component {
 public:
  void SetText(std::string_view text);
  void SetDetail(std::string_view detail);
  void SetSign(Sign sign);
  void SetInk(Ink ink);  // only for the icon
  void Paint(Ink ink);   // for the texts and the icon
  const std::string& Text() const { return text; }

  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  std::string text, detail;
  std::string textKey;  // the key of a translation, which is used instead of the text
  Sign sign = Sign::None;
  Ink ink = Ink::Chalk;
  Ref<Label> textLabel, detailLabel;
  Ref<Icon> icon;

 public:
  using Authored = Fields<Component, &Face::text, &Face::textKey, &Face::detail, &Face::sign, &Face::ink,
                          &Face::textLabel, &Face::detailLabel, &Face::icon>;
};

}  // namespace lumaro
