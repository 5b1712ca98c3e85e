#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/theme/Icon.h"

namespace lumaro {

// What a widget says: a text, perhaps a smaller line, and a sign. The one part of a widget that screens and templates
// set:
//   {"use": "widgets/LitButton", "name": "Play", "set": {"Face": {"textKey": "play", "sign": "Play"}}}
// Parts that say nothing take no room.
class Face final : public Component {
 public:
  void SetText(std::string_view text);
  void SetDetail(std::string_view detail);
  void SetSign(Sign sign);
  void SetInk(Ink ink);  // of the sign
  void Paint(Ink ink);   // all that it says, as buttons do
  const std::string& Text() const { return text; }

  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  std::string text, detail;
  std::string textKey;  // of the translation that the text is, in place of it
  Sign sign = Sign::None;
  Ink ink = Ink::Chalk;
  Ref<Label> textLabel, detailLabel;
  Ref<Icon> icon;

 public:
  using Authored = Fields<Component, &Face::text, &Face::textKey, &Face::detail, &Face::sign, &Face::ink,
                          &Face::textLabel, &Face::detailLabel, &Face::icon>;
};

}  // namespace lumaro
