#include "logic/profile/PlayerNaming.h"

#include "core/text/CharUtils.h"
#include "core/text/Utf16.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/song/SongEvents.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"

namespace lumaro::logic {

const config::PlayerNamingTemplate* PlayerNamingUtils::GetConfig() const {
  return gameConfig->TopOfFunnelConfig ? gameConfig->TopOfFunnelConfig->PlayerNaming.get() : nullptr;
}

PlayerNamingUtils::ValidState PlayerNamingUtils::GetValidState(std::string_view name) const {
  if (std::size_t divider = name.rfind(UserBasicInfo::NameUidSeparator); divider != std::string_view::npos)
    name = name.substr(0, divider);
  int length = core::Utf16Length(name);
  if (length == 0) return ValidState::Invalid_Null;
  if (!GetConfig()) return ValidState::Valid;
  if (length < MinLength()) return ValidState::Invalid_TooShort;
  if (length > MaxLength()) return ValidState::Invalid_TooLong;
  return core::IsValidNameInput(name) ? ValidState::Valid : ValidState::Invalid_Characters;
}

std::string PlayerNamingUtils::WhyNotValid(std::string_view name) const {
  static constexpr const char* kStates[] = {
      "Valid", "Invalid_Null", "Invalid_TooShort", "Invalid_TooLong", "Invalid_Characters"};
  std::u16string text = core::ToUtf16(name);
  bool firstIsValid = !text.empty() && (text[0] == u' ' || core::ValidateNameInput(u"", 0, text[0]) != 0);
  return Concat("Name is not valid: ", name, ", FailState: ", kStates[int(GetValidState(name))],
                ", FirstCharIsValid: ", firstIsValid ? "True" : "False");
}

const config::PlayerNameChangeSettings* PlayerNameChangeSystem::Settings() const {
  return gameConfig->ShopSettings ? gameConfig->ShopSettings->PlayerNameChangeSettings.get() : nullptr;
}
bool PlayerNameChangeSystem::CanChangeName() const {
  return Settings() && requirements->IsRequirementsMet(Settings()->showRequirement.get()) &&
         featureFlags->PlayerNameChangesAllowed();
}
config::CurrencyDefinition* PlayerNameChangeSystem::NameChangeCurrency() const {
  return Settings() ? Settings()->currency() : nullptr;
}
bool PlayerNameChangeSystem::HasNameChangeCurrency() const { return currencies->CanAfford(NameChangeCurrency(), 1); }

TimeSpan PlayerNameChangeSystem::GetTimeSpanUntilNextNameChangeAvailable() const {
  if (data->lastTimeChangedMsecs == 0 || !Settings() || HasNameChangeCurrency()) return {};
  return data->lastTimeChanged() + Settings()->cooldown() - time->Timestamp();
}

DateTime PlayerNameChangeSystem::GetDateTimeOfNextNameChangeAvailable() const {
  return time->Timestamp() + GetTimeSpanUntilNextNameChangeAvailable();
}

void PlayerNameChangeSystem::Cmd_SetName(const std::string& name) {
  profileTO->name = name;
  events->Dispatch(NameChangedEvent{name});
  events->Dispatch(BasicProfileInfoChangedEvent{});
}
void PlayerNameChangeSystem::Cmd_SetLastPlayerNameChangedTime() { data->set_lastTimeChanged(time->Timestamp()); }

}  // namespace lumaro::logic
