#include "game/ui/widgets/Words.h"

#include "engine/ui/Label.h"
#include "game/text/LocalisedFonts.h"
#include "game/text/SwayText.h"

namespace lumaro {

void Words::Set(TextRole newRole, Ink newInk) {
  role = newRole;
  ink = newInk;
  inkShown.reset();
  Apply();
}

void Words::Apply() {
  auto* label = GetComponent<Label>();
  if (!label) return;
  const Theme::Type& type = Theme::TypeOf(role);
  if (auto* text = As<SwayText>(label)) text->SetOriginalFont(type.font);
  else LocalisedFonts::SetTypeface(*label, type.font);
  label->SetSize(type.size);
  label->SetLines(
      {.lineHeight = type.lineHeight, .letterSpacing = type.letterSpacing, .evenDigits = counts, .trimmed = true});
  if (inkShown && label->Tint() != *inkShown) return;
  inkShown = Theme::ColorOf(ink);
  label->SetTint(*inkShown);
}

}  // namespace lumaro
