#pragma once
#include "engine/scene/SceneObject.h"
#include "game/ui/fields/FieldValue.h"

namespace lumaro {

// Has named values, and tells which of them may have changed. It never hands one over unasked.
class IFieldProvider {
 public:
  virtual ~IFieldProvider() = default;
  Signal<FieldKey> FieldValueChanged;
  virtual std::vector<FieldKey> GetFieldKeys() const = 0;
  virtual FieldValue GetFieldValue(const FieldKey& key) const = 0;  // nothing for a name that it does not have
  virtual void Propagate(IFieldProvider&) const {}  // hands what it is filled with to another of its kind
  virtual std::string GetExtraIdentification() const { return {}; }
};

// Tells providers apart that stand on the same object.
class FieldProviderIdentifier {
 public:
  static constexpr int kUnknown = -1, kNotFound = -2;

  explicit FieldProviderIdentifier(Component* component) : component(component) {}
  int ComponentIndex() const;  // among its object's components, when it was first asked
  std::string GetExtraIdentification() const;

 private:
  Weak<Component> component;
  mutable int componentIndex = kUnknown;
};

// A provider in the scene, to which templates can refer.
class FieldProvider : public Component, public IFieldProvider {
 public:
  std::string GetExtraIdentification() const override { return identifier ? identifier->GetExtraIdentification() : ""; }
  using Authored = Fields<Component>;

 protected:
  std::optional<FieldProviderIdentifier> identifier;
};

// Answers the names of an enumeration from one thing that it is filled with, a pointer or an optional. "IsSetupValid"
// says whether there is one.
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
  virtual FieldValue ValueOf(TFieldEnum field) const = 0;  // only asked while it is filled
  virtual void AddListeners() {}                           // to changes of the setup, while it is enabled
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

class BasicValueFieldProvider final : public BaseFieldProvider<std::optional<double>, BasicValueField> {  // one number
  FieldValue ValueOf(BasicValueField field) const override;

 public:
  using Authored = Fields<FieldProvider>;
};

}  // namespace lumaro
