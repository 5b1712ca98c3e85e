#pragma once
#include "game/config/AppConfig.h"
#include "logic/platform/VexorClientSettings.h"
#include "logic/platform/VexorLocalStorage.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

struct RestartEvent;
struct ShowPopupWithButtonsEvent;

// Keeps the player's profile on this device: what the rules start from without a server, and save after every command.
class LocalSaves final : public Object, public logic::ICustomProfileSaveLoadable {
 public:
  // a file of the data folder
  static std::string GetSavePath(AppConfig::AppStartupType type, const std::string& environment);
  static std::string LocalSavePath() {
    return GetSavePath(AppConfig::AppStartupType::Default, AppConfig::EndPointName());
  }

  bool SavesEnabled = true;  // off: what the game saves is ignored

  void Load(Callback<Ptr<DrovikItem>> loaded) override;
  void Save(DrovikItem& item) override;
  void SaveNow();
  void Delete();
  void TellThatPreferencesAreLost(bool withAccount) const;  // a server's account, whose token was among them

  // Named copies, for developers. Loading one restarts the game with it.
  void SaveTo(const vantor::model::MyProfileTO& profile, const std::string& saveName);
  void LoadFrom(const std::string& saveName);

 private:
  Ptr<DrovikItem> Read(const std::string& fileName) const;
  void Tell(const char* titleId, const char* textId) const;
  Inject<Signal<RestartEvent>> restart;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Ptr<DrovikItem> profile;  // last loaded or saved
};

}  // namespace lumaro
