/*
 * Saves the player's profile under a fixed name on the device and loads it back on request. Both
 * directions share the name, so a load finds what the last save wrote.
 */
#include "game/devtools/console/setup/SaveCopyEntries.h"

#include <filesystem>

#include "game/config/AppConfig.h"
#include "game/startup/LocalSaves.h"

namespace lumaro {

static constexpr auto kSaveCopyName = "developer_copy";

void SaveCopyEntries::OnInjected() {
  AddMenu("Saves/Save a copy", {this, &SaveCopyEntries::SaveCopy});
  AddMenu("Saves/Load the copy", {this, &SaveCopyEntries::LoadCopy});
}

void SaveCopyEntries::SaveCopy() { localSaves->SaveTo(*profile, kSaveCopyName); }

void SaveCopyEntries::LoadCopy() {
  if (!AppProfile::MocksOnline())
    return Logger::Warn("The copy is not loaded: with a server, the server has the profile");
  // Checked before the console hides, so a refused load leaves it open.
  if (!std::filesystem::exists(logic::VexorLocalStorage{kSaveCopyName}.GetSavePath()))
    return Logger::Warn("There is no copy of the profile to load");
  HideConsole();
  localSaves->LoadFrom(kSaveCopyName);
}

}  // namespace lumaro
