#include "game/startup/LocalSaves.h"

#include "core/storage/SafeFiles.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/vantor.model.h"

namespace lumaro {

using vantor::model::MyProfileTO;

std::string LocalSaves::GetSavePath(AppConfig::AppStartupType type, const std::string& environment) {
  using enum AppConfig::AppStartupType;
  const char* name = "save_unknown";
  switch (type) {
    case Default: name = "save"; break;
    case Performance: name = "save_perf"; break;
    case SongList: name = "save_songlist"; break;
    case Beatmapping: name = "save_beatmapping"; break;
    case Marketing: name = "save_marketing"; break;
    case MostlyOffline:
    case AutoPlay: break;
  }
  return Concat("c_", name, "_", environment);
}

Ptr<DrovikItem> LocalSaves::Read(const std::string& fileName) const {
  return logic::VexorLocalStorage{fileName}.Load(MyProfileTO::info, DefaultRoot());
}

void LocalSaves::Load(Callback<Ptr<DrovikItem>> loaded) {
  try {
    profile = Read(LocalSavePath());
  } catch (const Error& damaged) {
    Logger::Warn("The player starts anew:", damaged.what(), "in",
                 SafeFiles::SetAside(logic::VexorLocalStorage{LocalSavePath()}.GetSavePath()));
    Tell("save-damaged-title", "save-damaged");
    profile = nullptr;
  }
  loaded(profile);
}

void LocalSaves::TellThatPreferencesAreLost(bool withAccount) const {
  Tell("preferences-damaged-title", withAccount ? "preferences-damaged-account" : "preferences-damaged");
}

void LocalSaves::Tell(const char* titleId, const char* textId) const {
  ShowPopupWithButtonsEvent popup;
  popup.TitleLoc = &SwayLang::GetTranslator(titleId);
  popup.DescriptionLoc = &SwayLang::GetTranslator(textId);
  popup.ButtonA.Loc = &SwayLang::GetTranslator("button-ok");
  showPopup->Dispatch(popup);
}

void LocalSaves::Save(DrovikItem& item) {
  if (!SavesEnabled) return;
  profile = &item;
  SaveNow();
}

void LocalSaves::SaveNow() {
  if (profile) logic::VexorLocalStorage{LocalSavePath()}.Save(*profile);
}

void LocalSaves::Delete() { logic::VexorLocalStorage{LocalSavePath()}.Delete(); }
void LocalSaves::SaveTo(const MyProfileTO& copied, const std::string& saveName) {
  logic::VexorLocalStorage{saveName}.Save(copied);
}

void LocalSaves::LoadFrom(const std::string& saveName) {
  profile = Read(saveName);
  SaveNow();
  restart->Dispatch({});
}

void AppProfile::WipeOfflineSave(AppConfig::AppStartupType type) {
  logic::VexorLocalStorage{LocalSaves::GetSavePath(type, AppConfig::EndPointName())}.Delete();
}

}  // namespace lumaro
