#pragma once
#include "game/ui/fields/FieldProvider.h"

namespace lumaro {

// A provider of facts that hold for the whole app. Viewers name its type, and all share one.
class BaseInjectedFieldProvider : public Object, public IFieldProvider {
 public:
  std::vector<FieldKey> GetFieldKeys() const final;
  FieldValue GetFieldValue(const FieldKey& key) const final;

 protected:
  using Facts = std::vector<std::pair<const char*, FieldValue>>;
  virtual Facts Read() const = 0;  // as they are now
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

using FieldProviderType = Ref<BaseInjectedFieldProvider> (*)();  // makes one

// The types of such providers, by their names. It begins with the three above.
class FieldTypeFactory {
 public:
  FieldTypeFactory();

  template <class T> void Register() { Register<T>(std::string(ShortName(KeyOf<T>()))); }
  // for templates that were written when it had another name
  template <class T> void Register(const std::string& previousName) { types[previousName] = &Make<T>; }
  FieldProviderType Get(const std::string& typeName) const;  // none for an unknown name

 private:
  template <class T> static Ref<BaseInjectedFieldProvider> Make() { return New<T>(); }
  OrderedMap<std::string, FieldProviderType> types;
};

class IInjectedFieldProviderFactory {
 public:
  virtual ~IInjectedFieldProviderFactory() = default;
  virtual Ref<BaseInjectedFieldProvider> GetOrCreateGlobalFieldProvider(FieldProviderType type) = 0;
};

// The app's: its providers get the app's services. Viewers use it from the moment it is injected.
class InjectedFieldProviderFactory final : public Object, public IInjectedFieldProviderFactory {
 public:
  Ref<BaseInjectedFieldProvider> GetOrCreateGlobalFieldProvider(FieldProviderType type) override;
  void OnInjected() override;

 private:
  Inject<DiContainer> container;
  std::unordered_map<FieldProviderType, Ref<BaseInjectedFieldProvider>> providers;
};

}  // namespace lumaro
