#pragma once
#include "game/ui/fields/InjectedFieldProviders.h"

namespace lumaro {

// Beside a viewer: reshapes one field on its way there. Several work in the order in which they stand.
class BaseFieldModifier : public Component {
 public:
  FieldValue Apply(const FieldKey& key, const FieldValue& value) { return key == targetField ? Modify(value) : value; }

 protected:
  virtual FieldValue Modify(const FieldValue& value) = 0;  // what it has no use for passes as it is
  void SetDirty();

 private:
  FieldKey targetField;

 public:
  using Authored = Fields<Component, &BaseFieldModifier::targetField>;
};

// Shows fields of a provider on a component beside it. However many change, it draws once in a frame; only the first
// values, which it has been waiting for, are shown at once.
class FieldViewer : public Component {
 public:
  bool ManualRefreshOnly = false;  // it does not follow changes
  void SetDirty() { isDirty = true; }
  IFieldProvider* GetFieldProvider();  // the one in the scene, else the one of the named type

  static inline Static<Weak<IInjectedFieldProviderFactory>> ProviderFactory;
  static inline Static<FieldTypeFactory> TypeFactory;  // more types may be registered with it
  static Ref<BaseInjectedFieldProvider> GetInjectedFieldProvider(const std::string& typeName);
  static FieldProviderType GetTypeFromTypeName(const std::string& typeName);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override {
    if (isDirty) Redraw();
  }

 protected:
  virtual void Refresh() = 0;
  FieldValue GetFieldValue(const FieldKey& key);  // it follows this field from now on

 private:
  void OnFieldValueChanged(FieldKey key);
  void Redraw();

  Ref<FieldProvider> fieldProviderBehaviour;
  std::string injectedFieldProviderName;
  Ref<BaseInjectedFieldProvider> injectedProvider;
  std::vector<FieldKey> usedFields;
  bool isDirty = true, hadInvalidValue = false;

 public:
  using Authored = Fields<Component, &FieldViewer::fieldProviderBehaviour, &FieldViewer::injectedFieldProviderName,
                          &FieldViewer::ManualRefreshOnly>;
};

}  // namespace lumaro
