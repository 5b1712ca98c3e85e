#include "game/startup/LocalSaves.h"

#include "core/storage/SafeFiles.h"
#include "core/text/ParseNumber.h"
#include "core/time/Clock.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "logic/platform/VexorLogicVersions.h"
#include "model/vantor.model.h"

namespace lumaro {

using vantor::model::MyProfileTO;

// How far the game's time was ahead of the device's clock in the last session, in milliseconds.
static constexpr const char* kClockShiftKey = "LocalSaves_ClockShift";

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

DateTime LocalSaves::OpenAndContinueAt(DateTime now) {
  Open();
  const auto* player = As<MyProfileTO>(profile.get());
  const DateTime saved = player && player->vexorData ? player->vexorData->lastSavedTime() : DateTime();
  const Ref<EnginePlayerPrefsStorage> prefs = New<EnginePlayerPrefsStorage>();
  const auto before = ParseNumber<std::int64_t>(prefs->GetString(kClockShiftKey, ""));
  DateTime start = now;
  if (now < saved) {
    // The clock can have been set again since the last session. So a longer absence counts as a day.
    const TimeSpan away = now + TimeSpan::FromMilliseconds(before.value_or(0)) - saved;
    start = saved + std::clamp(away, TimeSpan(), TimeSpan::FromDays(1));
  }
  const std::int64_t shift = (start - now).WholeMilliseconds();
  if (shift != before.value_or(0)) {
    prefs->SetString(kClockShiftKey, Concat(shift));
    prefs->Save();
  }
  return start;
}

void LocalSaves::Open() {
  try {
    profile = Read(LocalSavePath());
  } catch (const Error& damaged) {
    const std::string path = logic::VexorLocalStorage{LocalSavePath()}.GetSavePath();
    const std::string aside = SafeFiles::SetAside(path);
    if (SafeFiles::Read(path)) throw;  // it cannot be moved, and the profile of a new player would overwrite it
    Logger::Warn("The player starts anew:", damaged.what(), "in", aside);
    Tell("save-damaged-title", "save-damaged");
    profile = nullptr;
  }
  if (profile) KeepCopyOfNewer(*Cast<MyProfileTO>(profile.get()));
}

// A newer version of the game may have saved what this one does not know, and drops at the next save. The profile gets
// the version of this game, so that the newer one will update it again.
void LocalSaves::KeepCopyOfNewer(MyProfileTO& saved) const {
  constexpr int kNewest = logic::VexorProfileVersions::VERSION_LATEST;
  if (saved.version <= kNewest) return;
  const std::string path = logic::VexorLocalStorage{LocalSavePath()}.GetSavePath();
  const std::string copy =
      Concat(path, ".version", saved.version, "-", SystemClock::Read().UnixMilliseconds());  // overwrites no other copy
  core::WriteFile(copy, SafeFiles::Read(path).value());
  Logger::Warn("A newer game has saved the profile. A copy of it is", copy);
  Tell("save-newer-title", "save-newer");
  saved.version = kNewest;
}

void LocalSaves::TellThatPreferencesAreLost(bool withAccount) const {
  Tell("preferences-damaged-title", withAccount ? "preferences-damaged-account" : "preferences-damaged");
}

void LocalSaves::Tell(const char* titleId, const char* textId) const {
  showPopup->Dispatch(ShowPopupWithButtonsEvent::Message(titleId, textId));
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
