#include "logic/profile/PlayerNaming.h"

#include "core/text/CharUtils.h"
#include "core/text/Utf16.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro::logic {

const config::PlayerNamingTemplate* PlayerNamingUtils::GetConfig() const {
  return gameConfig->TopOfFunnelConfig ? gameConfig->TopOfFunnelConfig->PlayerNaming.get() : nullptr;
}

static bool IsNameValidCharacters(std::string_view name) {
  const std::u16string units = core::ToUtf16(name);
  for (std::size_t i = 0; i < units.size(); ++i)
    if (!PlayerNamingUtils::TestIsValidateNameInputCharacter(units, int(i), units[i])) return false;
  return core::TrimWhitespace(name).size() == name.size();
}

bool PlayerNamingUtils::TestIsValidateNameInputCharacter(std::u16string_view text, int charIndex, char16_t addedChar) {
  return addedChar != u'\t' && core::ValidateNameInput(text, charIndex, addedChar) != 0;
}

PlayerNamingUtils::ValidState PlayerNamingUtils::GetValidState(std::string_view name) const {
  name = name.substr(0, name.rfind(SearchDividerChar));
  const int length = core::Utf16Length(name);
  if (length == 0) return ValidState::Invalid_Null;
  if (!GetConfig()) return ValidState::Valid;
  if (length < MinLength()) return ValidState::Invalid_TooShort;
  if (length > MaxLength()) return ValidState::Invalid_TooLong;
  return IsNameValidCharacters(name) ? ValidState::Valid : ValidState::Invalid_Characters;
}

PlayerNamingUtils::ValidState PlayerNamingUtils::GetNewNameState(std::string_view name) const {
  return name.find(SearchDividerChar) != name.npos ? ValidState::Invalid_Characters : GetValidState(name);
}

std::string PlayerNamingUtils::WhyNotValidNewName(std::string_view name) const {
  static constexpr const char* kStates[] = {
      "Valid", "Invalid_Null", "Invalid_TooShort", "Invalid_TooLong", "Invalid_Characters"};
  const std::u16string text = core::ToUtf16(name);
  // Asks for the second place, where white space is valid too.
  const bool firstIsValid = !text.empty() && core::ValidateNameInput(u"", 1, text[0]) != 0;
  return Concat("Name is not valid: ", name, ", FailState: ", kStates[int(GetNewNameState(name))],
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
bool PlayerNameChangeSystem::HasNameChangeLeft() const {
  return HasFreeNameChange() || (HasNameChangeCurrency() && featureFlags->PlayerNameChangesAllowed());
}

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
