#include "logic/profile/UserFtueFlags.h"

#include "logic/platform/ErrorCodes.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

void UserFtueFlags::OnInjected() {
  bool isNew = !profileTO->ftueFlags;
  data = EnsureRecord(profileTO->ftueFlags, profileTO->Root());
  if (!isNew) {
    std::erase_if(data->Flags_id, [&](std::uint32_t id) { return !gameConfig->FtueFlags.ById(id); });
    return;
  }
  for (const config::FtueFlag& flag : gameConfig->FtueFlags)
    if (flag.Value) data->Flags_id.push_back(flag.id);
}

bool UserFtueFlags::IsFlagSet(const config::FtueFlag* flag) const {
  return flag && Contains(flag->PerSessionClientOnly ? localClientFlags : data->Flags_id, flag->id);
}

bool UserFtueFlags::IsSkipTutorialFlagSet() const {
  return gameConfig->FtueConfig && IsFlagSet(gameConfig->FtueConfig->ftueSkipped());
}

void UserFtueFlags::SetFlag(const config::FtueFlag* flag) {
  if (!flag || IsFlagSet(flag)) return;
  if (!flag->PerSessionClientOnly) return data->Flags_id.push_back(flag->id);
  Logger::Error(ErrorCodes::FtueFlag_OnlyOnClient,
                Concat("Trying to set client only flag ", flag->idLabel, ". call UserFtueFlags.SetLocalClientFlag()."));
}

void UserFtueFlags::ClearFlag(const config::FtueFlag* flag) {
  if (!flag) return;
  if (flag->PerSessionClientOnly)
    return Logger::Error(
        ErrorCodes::FtueFlag_OnlyOnClient,
        Concat("Trying to clear client only flag ", flag->idLabel, ". call UserFtueFlags.SetLocalClientFlag()."));
  const auto stored = std::ranges::find(data->Flags_id, flag->id);
  if (stored != data->Flags_id.end()) data->Flags_id.erase(stored);
}

void UserFtueFlags::SetLocalClientFlag(const config::FtueFlag* flag, bool shouldSet) {
  if (!flag) return;
  if (!flag->PerSessionClientOnly)
    return Logger::Error(
        ErrorCodes::FtueFlag_OnlyOnClient,
        Concat("Trying to client-only set flag ", flag->idLabel, " to ", shouldSet ? "True" : "False",
               ", but PerSessionClientOnlyFlag is not set."));
  std::erase(localClientFlags, flag->id);
  if (shouldSet) localClientFlags.push_back(flag->id);
}

}  // namespace lumaro::logic
