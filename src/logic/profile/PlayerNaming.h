#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/milestones.h"

namespace lumaro::logic {

class FeatureFlags;
class IVexorEventDispatcher;
class Requirements;
class UserCurrencies;
class VantorTime;

struct NameChangedEvent {
  std::string NewName;
};

struct PlayerNameChangedEvent {};  // raised by the name-change dialog after the server has allowed the name

// Checks player names. A name may end with "#" and a number, which distinguishes players with the same name and is used
// to search for friends. GetValidState ignores that number. A player cannot choose a name with "#".
class PlayerNamingUtils final : public Object {
 public:
  enum class ValidState {
    Valid = 0,
    Invalid_Null = 1,
    Invalid_TooShort = 2,
    Invalid_TooLong = 3,
    Invalid_Characters = 4
  };
  static constexpr char SearchDividerChar = '#';

  bool IsValid(std::string_view name) const { return GetValidState(name) == ValidState::Valid; }
  ValidState GetValidState(std::string_view name) const;
  bool IsValidNewName(std::string_view name) const { return GetNewNameState(name) == ValidState::Valid; }
  std::string WhyNotValidNewName(std::string_view name) const;
  // Returns whether a name may contain the typed UTF-16 unit at this position.
  static bool TestIsValidateNameInputCharacter(std::u16string_view text, int charIndex, char16_t addedChar);
  int MinLength() const { return GetConfig() ? GetConfig()->MinLength : 1; }
  int MaxLength() const { return GetConfig() ? GetConfig()->MaxLength : -1; }  // -1: no limit

 private:
  ValidState GetNewNameState(std::string_view name) const;
  const config::PlayerNamingTemplate* GetConfig() const;
  Inject<GameConfig> gameConfig;
};

// Changing the name costs a special currency. A player without it must wait.
class PlayerNameChangeSystem final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->playerNameChangeInfo, profileTO->Root()); }
  bool CanChangeName() const;
  config::CurrencyDefinition* NameChangeCurrency() const;
  bool HasNameChangeCurrency() const;
  bool HasFreeNameChange() const { return profileTO->name.empty() && NameChangeCurrency(); }  // for the first name
  bool HasNameChangeLeft() const;                            // the rules would accept another name now
  TimeSpan GetTimeSpanUntilNextNameChangeAvailable() const;  // negative if it is available already
  DateTime GetDateTimeOfNextNameChangeAvailable() const;
  bool IsPlayerNameChangeInCooldown() const { return GetTimeSpanUntilNextNameChangeAvailable() > TimeSpan(); }
  void Cmd_SetName(const std::string& name);
  void Cmd_SetLastPlayerNameChangedTime();

 private:
  const config::PlayerNameChangeSettings* Settings() const;

  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<MyProfileTO> profileTO;
  Inject<Requirements> requirements;
  Inject<UserCurrencies> currencies;
  Inject<VantorTime> time;
  Ptr<model::PlayerNameChangeTO> data;
};

}  // namespace lumaro::logic
