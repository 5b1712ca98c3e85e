#pragma once
#include "engine/scene/SceneObject.h"
#include "game/componentlibrary/fields/FieldValue.h"

namespace lumaro {

// Provides values by their names, and reports which values may have changed. It does not send the values itself.
class IFieldProvider {
 public:
  virtual ~IFieldProvider() = default;
  Signal<FieldKey> FieldValueChanged;
  virtual std::vector<FieldKey> GetFieldKeys() const = 0;
  virtual FieldValue GetFieldValue(const FieldKey& key) const = 0;  // an empty value for an unknown name
  virtual void Propagate(IFieldProvider&) const {}  // gives its data to another provider of the same kind
  virtual std::string GetExtraIdentification() const { return {}; }
};

// Distinguishes the providers on the same object.
class FieldProviderIdentifier {
 public:
  static constexpr int kUnknown = -1, kNotFound = -2;

  explicit FieldProviderIdentifier(Component* component) : component(component) {}
  int ComponentIndex() const;  // the index among the object's components at the first call
  std::string GetExtraIdentification() const;

 private:
  Weak<Component> component;
  mutable int componentIndex = kUnknown;
};

// A provider as a component, so that templates can refer to it.
class FieldProvider : public Component, public IFieldProvider {
 public:
  std::string GetExtraIdentification() const override { return identifier ? identifier->GetExtraIdentification() : ""; }
  using Authored = Fields<Component>;

 protected:
  std::optional<FieldProviderIdentifier> identifier;
};

// The base of a provider whose values come from one object, a pointer or an optional. TFieldEnum has the names of the
// fields. The field "IsSetupValid" is true when there is an object.
template <class T, class TFieldEnum>
class BaseFieldProvider : public FieldProvider {
 public:
  static constexpr const char* kIsSetupValid = "IsSetupValid";

  const T& Setup() const { return setup; }
  void Fill(T newSetup) {
    if (setup && newSetup == setup) return;
    SetListening(false);
    setup = std::move(newSetup);
    SetListening(ActiveAndEnabled());
    FieldValueChanged.Dispatch(kIsSetupValid);
    OnSetupChanged();
  }
  std::vector<FieldKey> GetFieldKeys() const final {
    std::vector<FieldKey> keys{kIsSetupValid};
    for (int field = 0; !NameOf(field).empty(); ++field) keys.emplace_back(NameOf(field));
    return keys;
  }
  void Propagate(IFieldProvider& other) const override {
    if (auto* alike = dynamic_cast<BaseFieldProvider*>(&other)) alike->Fill(setup);
  }
  FieldValue GetFieldValue(const FieldKey& key) const final {
    if (key == kIsSetupValid) return static_cast<bool>(setup);
    for (int field = 0; setup && !NameOf(field).empty(); ++field)
      if (NameOf(field) == key) return ValueOf(static_cast<TFieldEnum>(field));
    return {};
  }

  void OnEnabled() override { SetListening(true); }
  void OnDisabled() override { SetListening(false); }
  void OnDestroyed() override { Fill({}); }
  using Authored = Fields<FieldProvider>;

 protected:
  virtual FieldValue ValueOf(TFieldEnum field) const = 0;  // only called while there is an object
  // Adds listeners for changes of the object while the component is enabled.
  virtual void AddListeners() {}
  virtual void RemoveListeners() {}
  virtual void OnSetupChanged() {
    for (int field = 0; !NameOf(field).empty(); ++field) SetFieldDirty(static_cast<TFieldEnum>(field));
  }
  void SetFieldDirty(TFieldEnum field) { FieldValueChanged.Dispatch(FieldKey(EnumName(field))); }

 private:
  static std::string_view NameOf(int field) { return EnumName(static_cast<TFieldEnum>(field)); }
  void SetListening(bool wanted) {
    const bool listens = wanted && setup;
    if (std::exchange(listenersAdded, listens) == listens) return;
    if (listens) AddListeners();
    else RemoveListeners();
  }
  T setup{};
  bool listenersAdded = false;
};

enum class BasicValueField { IntValue, FloatValue, LongValue, UnformattedValue };

// Provides one number.
class BasicValueFieldProvider final : public BaseFieldProvider<std::optional<double>, BasicValueField> {
  FieldValue ValueOf(BasicValueField field) const override;

 public:
  using Authored = Fields<FieldProvider>;
};

}  // namespace lumaro
