#include "logic/profile/UserBasicInfo.h"

#include "logic/platform/VexorEnvironment.h"
#include "logic/platform/VexorPlayerData.h"

namespace lumaro::logic {

const std::string& UserBasicInfo::Clide() const { return playerData->Clide(); }
bool UserBasicInfo::CheatingAllowed() const { return VexorEnvironment::IsDebug(); }

}  // namespace lumaro::logic
