#include "game/ui/screens/UIContainer.h"

namespace lumaro {

bool UIContainer::AddScreenConfig(const ScreenDefinition& definition) {
  return entries.TryAdd(definition.Type->key, {definition, {}});
}

const ScreenDefinition* UIContainer::GetScreenDef(const ComponentType& type) const {
  const UIContainerScreen* entry = entries.Find(type.key);
  return entry ? &entry->Definition : nullptr;
}

UIScreen* UIContainer::GetScreen(const ComponentType& type) const {
  const UIContainerScreen* entry = entries.Find(type.key);
  return entry ? entry->Screen.get() : nullptr;
}

void UIContainer::SetScreen(const ComponentType& type, UIScreen* screen) {
  UIContainerScreen* entry = entries.Find(type.key);
  if (entry && entry->Definition.PersistenceType != ScreenPersistenceType::NeverPersist) entry->Screen = screen;
}

// Sorts the screens of a layer by LayerIndex. Open dialogs stay in front and keep their order.
void UIContainer::SortScreens(ScreenLayer layer) {
  std::vector<const UIContainerScreen*> onLayer;
  for (auto& [type, entry] : entries)
    if (entry.Definition.Layer == layer && entry.Screen) onLayer.push_back(&entry);
  if (onLayer.empty()) return;
  std::vector<Transform*> open;
  if (Transform* parent = onLayer[0]->Screen->Placement()->Parent())
    for (Transform* child : parent->Children())
      if (auto* dialog = child->GetComponent<UIDialog>(); dialog && !dialog->CanEnter()) open.push_back(child);

  auto order = [](const UIContainerScreen* entry) {
    return std::pair(entry->Definition.LayerIndex, entry->Definition.Type->key->cpp);
  };
  SortStable(
      onLayer, [order](const UIContainerScreen* a, const UIContainerScreen* b) { return order(a) <=> order(b); });
  for (const UIContainerScreen* entry : onLayer) entry->Screen->Placement()->SetAsLastSibling();
  for (Transform* dialog : open) dialog->SetAsLastSibling();
}

}  // namespace lumaro
