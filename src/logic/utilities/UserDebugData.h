#pragma once
#include "logic/RuleRecords.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

// The changes that developers have made to this profile. Empty for players.
class UserDebugData final : public Object {
 public:
  void OnInjected() override {
    if (!profileTO->debugData) profileTO->debugData = New<model::DebugDataTO>(profileTO->Root());
    data = profileTO->debugData;
  }
  model::DebugDataTO& Data() const { return *data; }

  // The rules add this time to the current time.
  TimeSpan GetDebugCheatSkipTimespan() const { return data->debug_TimeSpanOffset(); }
  void Cmd_Cheat_AddSkipTime(TimeSpan span) { data->set_debug_TimeSpanOffset(data->debug_TimeSpanOffset() + span); }

  bool KeepSongsNotInCampaign() const { return data->debug_KeepSongsNotInCampaign; }
  void Cmd_Cheat_SetKeepSongsNotInCampaign(bool keep) { data->debug_KeepSongsNotInCampaign = keep; }
  int GetCardCaseForceAmount() const { return data->debug_cardCaseForceAmount; }
  void Cmd_Cheat_SetCardCaseForceAmount(int amount) { data->debug_cardCaseForceAmount = amount; }
  const std::string& AdProfileOverride() const { return data->debug_forceAdProfile; }
  void Cmd_Cheat_SetAdProfileOverride(std::string profile) { data->debug_forceAdProfile = std::move(profile); }

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::DebugDataTO> data;
};

}  // namespace lumaro::logic
