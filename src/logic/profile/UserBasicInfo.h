#pragma once
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

class VexorPlayerData;

// The player's identity. Names are not unique, so each has a number: "Mia#4071".
class UserBasicInfo final : public Object {
 public:
  static constexpr char NameUidSeparator = '#';

  void OnInjected() override { data = EnsureRecord(RootTO->basicInfo, RootTO->Root()); }

  const std::string& Clide() const;  // the player's id
  const std::string& Name() const { return RootTO->name; }
  int NameUid() const { return RootTO->nameUid; }
  const std::string& QvCustomImageKey() const { return data->qvCustomImageKey; }
  bool CheatingAllowed() const;

 private:
  Inject<MyProfileTO> RootTO;
  Inject<VexorPlayerData> playerData;
  Ptr<model::PlayerBasicInfoTO> data;
};

}  // namespace lumaro::logic
