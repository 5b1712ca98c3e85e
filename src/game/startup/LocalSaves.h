#pragma once
#include "game/config/AppConfig.h"
#include "logic/platform/VexorClientSettings.h"
#include "logic/platform/VexorLocalStorage.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

struct RestartEvent;
struct ShowPopupWithButtonsEvent;

// Stores the player's profile on this device. When the game plays without a server, src/logic loads this profile at the
// start and saves it after every command.
class LocalSaves final : public Object, public logic::ICustomProfileSaveLoadable {
 public:
  // Returns the path of a file in the data folder.
  static std::string GetSavePath(AppConfig::AppStartupType type, const std::string& environment);
  static std::string LocalSavePath() {
    return GetSavePath(AppConfig::AppStartupType::Default, AppConfig::EndPointName());
  }

  bool SavesEnabled = true;              // false: Save does nothing
  static inline Static<bool> KeepsDate;  // ./play --date: the game uses this date, even if the save is newer

  // Reads the save and returns the time at which the game goes on. That is `now`, except when the device's clock was
  // set back: time must not run backwards, because seasons would end, and countdowns would take longer.
  DateTime OpenAndContinueAt(DateTime now);
  void Load(Callback<Ptr<DrovikItem>> loaded) override { loaded(profile); }  // the save that was opened
  void Save(DrovikItem& item) override;
  void SaveNow();
  void Delete();
  // `withAccount`: also says that the login to the server's account was lost.
  void TellThatPreferencesAreLost(bool withAccount) const;

  // Save and load named copies, for developers. Loading a copy restarts the game.
  void SaveTo(const vantor::model::MyProfileTO& profile, const std::string& saveName);
  void LoadFrom(const std::string& saveName);

 private:
  void Open();
  Ptr<DrovikItem> Read(const std::string& fileName) const;
  void KeepCopyOfNewer(vantor::model::MyProfileTO& saved) const;
  void Tell(const char* titleId, const char* textId) const;
  Inject<Signal<RestartEvent>> restart;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Ptr<DrovikItem> profile;  // the profile that was last loaded or saved
};

}  // namespace lumaro
