#include "game/ui/widgets/Face.h"

#include "game/text/SwayText.h"
#include "game/ui/widgets/PressLook.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

static void Say(const Ref<Label>& label, const std::string& text) {
  if (!label) return;
  // this text is already translated
  if (auto* localised = As<SwayText>(label)) localised->SetLocalisedText(text);
  else label->SetText(text);
  label->Owner()->SetActive(!text.empty());
}

void Face::Apply() {
  auto* localised = textKey.empty() ? nullptr : As<SwayText>(textLabel);
  // With a key, this text is only shown when there is no translation.
  if (!localised || !text.empty()) Say(textLabel, text);
  if (localised) {
    localised->SetLocalisedKey(textKey);
    localised->Refresh();
    localised->Owner()->SetActive(true);
  }
  Say(detailLabel, detail);
  if (!icon) return;
  icon->SetShown(sign);
  if (!GetComponent<PressLook>()) icon->SetInk(ink);  // a button uses one ink for its texts and its icon
  icon->Owner()->SetActive(sign != Sign::None);
}

void Face::SetText(std::string_view value) {
  textKey.clear();
  text = value;
  Say(textLabel, text);
}

void Face::SetDetail(std::string_view value) {
  detail = value;
  Say(detailLabel, detail);
}

void Face::SetSign(Sign value) {
  sign = value;
  Apply();
}

void Face::SetInk(Ink value) {
  ink = value;
  Apply();
}

void Face::Paint(Ink value) {
  ink = value;
  for (auto& label : {textLabel, detailLabel})
    if (auto* words = label ? label->GetComponent<Words>() : nullptr) words->SetInk(value);
  if (icon) icon->SetInk(value);
}

}  // namespace lumaro
