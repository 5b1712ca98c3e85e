#pragma once
#include "game/componentlibrary/fields/InjectedFieldProviders.h"

namespace lumaro {

// Changes the value of one field before a viewer on the same object shows it. Several modifiers are applied in their
// order.
class BaseFieldModifier : public Component {
 public:
  FieldValue Apply(const FieldKey& key, const FieldValue& value) { return key == targetField ? Modify(value) : value; }

 protected:
  virtual FieldValue Modify(const FieldValue& value) = 0;  // returns values that it cannot change as they are
  void SetDirty();

 private:
  FieldKey targetField;

 public:
  using Authored = Fields<Component, &BaseFieldModifier::targetField>;
};

// The base of components that show fields of a provider on another component. It updates at most once in a frame. Only
// the first values are shown at once.
class FieldViewer : public Component {
 public:
  bool ManualRefreshOnly = false;  // true: changes are not shown automatically
  void SetDirty() { isDirty = true; }
  IFieldProvider* GetFieldProvider();  // the provider in the scene, or the one of the named type

  static inline Static<Weak<IInjectedFieldProviderFactory>> ProviderFactory;
  static inline Static<FieldTypeFactory> TypeFactory;  // more types can be registered here
  static Ref<BaseInjectedFieldProvider> GetInjectedFieldProvider(const std::string& typeName);
  static FieldProviderType GetTypeFromTypeName(const std::string& typeName);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override {
    if (isDirty) Redraw();
  }

 protected:
  virtual void Refresh() = 0;
  FieldValue GetFieldValue(const FieldKey& key);  // also listens to changes of this field from now on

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
