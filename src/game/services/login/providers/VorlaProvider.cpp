/*
 * Stores the device's token and the first token it ever had, and exchanges them with the server at
 * login. Populate puts the stored token into the command; HandleResult then decides whether the
 * token in the answer is stored. The first token is kept separately, so that TryRevertToFirstVorla
 * can return to it after a sign-out. The temporary provider follows the same two steps with a
 * token in memory.
 */
#include "game/services/login/providers/VorlaProvider.h"

#include "game/config/EnvironmentPrefs.h"

namespace lumaro {

static constexpr const char* VORLA_KEY = "VORLA";
static constexpr const char* FIRST_EVER_VORLA_KEY = "firstVORLA";

static void Keep(const char* key, const std::string& vorla) {
  EnvironmentPrefs::Storage().SetString(key, vorla);
  EnvironmentPrefs::Storage().Save();
}

std::string VorlaProvider::Vorla() { return EnvironmentPrefs::Storage().GetString(VORLA_KEY, ""); }
void VorlaProvider::SetVorla(const std::string& vorla) { Keep(VORLA_KEY, vorla); }
std::string VorlaProvider::FirstEverVorla() { return EnvironmentPrefs::Storage().GetString(FIRST_EVER_VORLA_KEY, ""); }
void VorlaProvider::SetFirstEverVorla(const std::string& vorla) { Keep(FIRST_EVER_VORLA_KEY, vorla); }

// Returns true only if the token in use has changed. Nobody is told of the change here, so the
// callers use the result to decide whether to report a new identity.
bool VorlaProvider::TryRevertToFirstVorla() {
  const std::string first = FirstEverVorla();
  if (first.empty() || first == Vorla()) return false;
  SetVorla(first);
  return true;
}

void VorlaProvider::Populate(AllInOneLoginCommand& command) {
  // HandleResult returns early if no token was issued, so flags from the login before would
  // otherwise remain.
  ReceivedFirstVorla = ReceivedReplacementVorla = ReplacedFirstVorla = false;
  command.Credentials->vorla = Vorla();
  UsedLastLogin = !Vorla().empty();
}

void VorlaProvider::HandleResult(const AllInOneLoginCommand& command) {
  const std::string issued = IssuedVorla(command), loginBy = net::NameOf(command.Credentials->loginBy);
  if (issued.empty()) return;
  // The three flags compare with the stored token, so they must be set before SetVorla. With "A"
  // stored, also as the first token, and "B" issued and allowed, both replacement flags become
  // true, "B" is stored and "A" stays the first.
  ReceivedFirstVorla = Vorla().empty();
  ReceivedReplacementVorla = !ReceivedFirstVorla && issued != Vorla() && MayReplaceVorla(command);
  ReplacedFirstVorla = ReceivedReplacementVorla && FirstEverVorla() == Vorla();
  if (ReceivedFirstVorla) Logger::InfoCh(kLoginChannel, "VorlaProvider received first vorla with loginBy=", loginBy);
  if (ReceivedReplacementVorla)
    Logger::WarnCh(kLoginChannel, "VorlaProvider received replacement vorla with loginBy=", loginBy);
  if (ReceivedFirstVorla || ReceivedReplacementVorla) SetVorla(issued);
  // Written only while empty, so later replacements leave it alone.
  if (FirstEverVorla().empty()) SetFirstEverVorla(Vorla());
}

void TemporaryVorlaProvider::Populate(AllInOneLoginCommand& command) {
  command.Credentials->vorla = vorla;
  UsedLastLogin = !vorla.empty();
}

void TemporaryVorlaProvider::HandleResult(const AllInOneLoginCommand& command) {
  if (std::string issued = IssuedVorla(command); !issued.empty()) vorla = std::move(issued);
}

}  // namespace lumaro
