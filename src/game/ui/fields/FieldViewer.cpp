#include "game/ui/fields/FieldViewer.h"

namespace lumaro {

void BaseFieldModifier::SetDirty() {
  for (FieldViewer* viewer : Owner()->GetComponents<FieldViewer>()) viewer->SetDirty();
}

void FieldViewer::OnEnabled() {
  if (fieldProviderBehaviour) fieldProviderBehaviour->FieldValueChanged.Add(this, &FieldViewer::OnFieldValueChanged);
  Redraw();
}

void FieldViewer::OnDisabled() {
  if (fieldProviderBehaviour) fieldProviderBehaviour->FieldValueChanged.Remove(this, &FieldViewer::OnFieldValueChanged);
}

void FieldViewer::OnFieldValueChanged(FieldKey key) {
  if (ManualRefreshOnly || !std::ranges::count(usedFields, key)) return;
  if (hadInvalidValue) Redraw();
  else SetDirty();
}

void FieldViewer::Redraw() {
  isDirty = hadInvalidValue = false;
  Refresh();
}

FieldValue FieldViewer::GetFieldValue(const FieldKey& key) {
  if (!std::ranges::count(usedFields, key)) usedFields.push_back(key);
  FieldValue value = fieldProviderBehaviour ? fieldProviderBehaviour->GetFieldValue(key) : FieldValue();
  hadInvalidValue |= value.IsNull();
  for (Component* component : Owner()->Components())
    if (auto* modifier = As<BaseFieldModifier>(component)) value = modifier->Apply(key, value);
  return value;
}

}  // namespace lumaro
