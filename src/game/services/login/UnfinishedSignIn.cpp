#include "game/services/login/UnfinishedSignIn.h"

#include "game/config/EnvironmentPrefs.h"
#include "game/services/login/providers/VorlaProvider.h"

namespace lumaro {

static constexpr const char* kVorlaBeforeSignIn = "vorlaBeforeSignIn";

void UnfinishedSignIn::Begin() {
  EnvironmentPrefs::Storage().SetString(kVorlaBeforeSignIn, VorlaProvider::Vorla());
  EnvironmentPrefs::Storage().Save();
}

void UnfinishedSignIn::End() {
  EnvironmentPrefs::Storage().DeleteKey(kVorlaBeforeSignIn);
  EnvironmentPrefs::Storage().Save();
}

bool UnfinishedSignIn::Undo() {
  const std::string before = EnvironmentPrefs::Storage().GetString(kVorlaBeforeSignIn, "");
  if (before.empty()) return false;
  VorlaProvider::SetVorla(before);
  End();
  return true;
}

}  // namespace lumaro
