#pragma once
#include "game/componentlibrary/fields/FieldProvider.h"

namespace lumaro {

// A provider of values that belong to the whole app. Viewers refer to its type. All viewers share one provider of each
// type.
class BaseInjectedFieldProvider : public Object, public IFieldProvider {
 public:
  std::vector<FieldKey> GetFieldKeys() const final;
  FieldValue GetFieldValue(const FieldKey& key) const final;

 protected:
  using Facts = std::vector<std::pair<const char*, FieldValue>>;
  virtual Facts Read() const = 0;  // returns the current values
  void SetFieldDirty(const FieldKey& key) { FieldValueChanged.Dispatch(key); }
};

class ApplicationFieldProvider final : public BaseInjectedFieldProvider {
  Facts Read() const override;
};

class QualitySettingsFieldProvider final : public BaseInjectedFieldProvider {
  Facts Read() const override;
};

class SystemInfoFieldProvider final : public BaseInjectedFieldProvider {
  Facts Read() const override;
};

using FieldProviderType = Ref<BaseInjectedFieldProvider> (*)();  // a function that creates the provider

// The types of these providers by name. The three types above are always registered.
class FieldTypeFactory {
 public:
  FieldTypeFactory();

  template <class T> void Register() { Register<T>(std::string(ShortName(KeyOf<T>()))); }
  // For templates that use an older name of the type.
  template <class T> void Register(const std::string& previousName) { types[previousName] = &Make<T>; }
  FieldProviderType Get(const std::string& typeName) const;  // null for an unknown name

 private:
  template <class T> static Ref<BaseInjectedFieldProvider> Make() { return New<T>(); }
  OrderedMap<std::string, FieldProviderType> types;
};

class IInjectedFieldProviderFactory {
 public:
  virtual ~IInjectedFieldProviderFactory() = default;
  virtual Ref<BaseInjectedFieldProvider> GetOrCreateGlobalFieldProvider(FieldProviderType type) = 0;
};

// The app's factory. Its providers can inject the app's services. Viewers use this factory once it is injected.
class InjectedFieldProviderFactory final : public Object, public IInjectedFieldProviderFactory {
 public:
  Ref<BaseInjectedFieldProvider> GetOrCreateGlobalFieldProvider(FieldProviderType type) override;
  void OnInjected() override;

 private:
  Inject<DiContainer> container;
  std::unordered_map<FieldProviderType, Ref<BaseInjectedFieldProvider>> providers;
};

}  // namespace lumaro
