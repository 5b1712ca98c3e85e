#include "game/componentlibrary/fields/FieldViewer.h"
#include "engine/app/EngineLog.h"

namespace lumaro {

void BaseFieldModifier::SetDirty() {
  for (FieldViewer* viewer : Owner()->GetComponents<FieldViewer>()) viewer->SetDirty();
}

IFieldProvider* FieldViewer::GetFieldProvider() {
  if (fieldProviderBehaviour) return fieldProviderBehaviour.get();
  if (!injectedProvider) injectedProvider = GetInjectedFieldProvider(injectedFieldProviderName);
  return injectedProvider.get();
}

FieldProviderType FieldViewer::GetTypeFromTypeName(const std::string& typeName) {
  const FieldProviderType type = TypeFactory->Get(typeName);
  if (!type) Logger::WarnCh("UI", "No type of field provider is registered as", typeName);
  return type;
}

Ref<BaseInjectedFieldProvider> FieldViewer::GetInjectedFieldProvider(const std::string& typeName) {
  const FieldProviderType type = typeName.empty() ? nullptr : GetTypeFromTypeName(typeName);
  if (!type) return nullptr;
  if (*ProviderFactory) return (*ProviderFactory)->GetOrCreateGlobalFieldProvider(type);
  EngineLog::Write(EngineLogKind::Error,
                   "InjectedFieldProviderFactory not found! You probably want to drop this script into your project: ");
  return nullptr;
}

void FieldViewer::OnEnabled() {
  if (IFieldProvider* provider = GetFieldProvider())
    provider->FieldValueChanged.Add(this, &FieldViewer::OnFieldValueChanged);
  Redraw();
}

void FieldViewer::OnDisabled() {
  if (fieldProviderBehaviour) fieldProviderBehaviour->FieldValueChanged.Remove(this, &FieldViewer::OnFieldValueChanged);
  if (injectedProvider) injectedProvider->FieldValueChanged.Remove(this, &FieldViewer::OnFieldValueChanged);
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
  const IFieldProvider* provider = GetFieldProvider();
  FieldValue value = provider ? provider->GetFieldValue(key) : FieldValue();
  hadInvalidValue |= value.IsNull();
  for (Component* component : Owner()->Components())
    if (auto* modifier = As<BaseFieldModifier>(component)) value = modifier->Apply(key, value);
  return value;
}

}  // namespace lumaro
