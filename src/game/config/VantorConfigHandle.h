#pragma once
#include "data/ConfigHandle.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

// A database that can be read again at each session start, in case its file was written meanwhile.
class IVantorConfigShouldRefresh {
 public:
  virtual ~IVantorConfigShouldRefresh() = default;
  virtual bool ShouldRefreshOnSessionStart() const = 0;
  virtual bool RefreshNow() = 0;  // false: the version has changed
};

enum class RefreshOnSessionStart { No, Yes };
enum class DownloadVariant { None, CurrentLanguage };

// The game's handle of a content database. A copy that another version of the app has downloaded is deleted: after an
// update, the copy that came with the app is newer.
template <class TO>
class VantorConfigHandle : public ConfigHandle<TO>, public IVantorConfigShouldRefresh {
 public:
  VantorConfigHandle(DrovikRoot& root, DrovikRoot& bakedRoot, RefreshOnSessionStart refresh = RefreshOnSessionStart::No,
                     DownloadVariant variant = DownloadVariant::None)
      : ConfigHandle<TO>(root, bakedRoot), refresh(refresh), variant(variant) {}

  std::string PreferredVariant() const override;
  bool ShouldRefreshOnSessionStart() const override { return refresh == RefreshOnSessionStart::Yes; }
  bool RefreshNow() override {
    std::string before = this->Version();
    this->Reload();
    this->UnloadBaked();
    this->SetLoaded(Load());
    return this->Version() == before;
  }

 protected:
  Ptr<DrovikDatabase> Load() override;

 private:
  RefreshOnSessionStart refresh;
  DownloadVariant variant;
  bool checkedAppVersion = false;
};

// A database that is never downloaded as a whole. Its data is the copy that came with the app. This copy is registered
// in both roots.
template <class TO>
class BakedConfigHandle : public ConfigHandle<TO> {
 public:
  using ConfigHandle<TO>::ConfigHandle;
  DrovikDatabase& GetData() override { return GetBakedData(); }
  DrovikDatabase& GetBakedData() override {
    bool first = !this->HasBaked();
    DrovikDatabase& baked = ConfigHandle<TO>::GetBakedData();
    if (first) this->Root.Register(baked);
    return baked;
  }

 protected:
  Ptr<DrovikDatabase> Load() override {
    throw InvalidOperationError(Concat(this->Name(), " should not be Loaded from cache. Something is wrong."));
  }
};

// The database of the game's texts, in the player's language.
class VantorLangConfigHandle final : public ConfigHandle<sharedlang::LangConfig> {
 public:
  using ConfigHandle::ConfigHandle;
  std::string PreferredVariant() const override;
  void ApplyConfigToLang();  // call this again whenever the data was replaced
};

namespace detail {
std::string CurrentLanguage();
bool DownloadedByThisVersion(const std::string& configName);
void RememberThisVersion(const std::string& configName);
}  // namespace detail

template <class TO>
std::string VantorConfigHandle<TO>::PreferredVariant() const {
  return variant == DownloadVariant::CurrentLanguage ? detail::CurrentLanguage() : std::string();
}

template <class TO>
Ptr<DrovikDatabase> VantorConfigHandle<TO>::Load() {
  bool updated = !checkedAppVersion && !detail::DownloadedByThisVersion(this->Name());
  if (updated) this->DeleteCached();
  Ptr<DrovikDatabase> loaded = ConfigHandle<TO>::Load();
  if (updated) detail::RememberThisVersion(this->Name());
  checkedAppVersion = true;
  return loaded;
}

}  // namespace lumaro
