#include "game/ui/widgets/TypingLook.h"

#include "engine/ui/InputField.h"
#include "game/ui/widgets/Surface.h"

namespace lumaro {

void TypingLook::OnEnabled() {
  auto* field = GetComponent<InputField>();
  if (!field) return;
  field->OnSelected.AddUnique(this, &TypingLook::Show);
  field->OnDeselected.AddUnique(this, &TypingLook::Show);
  Show({});
}

void TypingLook::OnDisabled() {
  auto* field = GetComponent<InputField>();
  if (!field) return;
  field->OnSelected.Remove(this, &TypingLook::Show);
  field->OnDeselected.Remove(this, &TypingLook::Show);
}

void TypingLook::Show(const std::string&) {
  if (auto* surface = GetComponent<Surface>())
    surface->SetKind(GetComponent<InputField>()->IsFocused() ? Paper::FocusedField : Paper::Field);
}

}  // namespace lumaro
