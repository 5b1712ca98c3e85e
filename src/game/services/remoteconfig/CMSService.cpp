#include "game/services/remoteconfig/CMSService.h"

namespace lumaro {

void GetCMSMetaInfoCommand::PopulateRequest(cms::GetCMSMetaInfoReq& req) {
  req.clientCmsMetaInfos = clientCmsInfo;
  req.playerRegistrationDate = PlayerRegistrationDate;
  if (!IsNewUser) return;
  req.isNewUser = New<cms::BoxedBoolean>();
  req.isNewUser->value = *IsNewUser;
}

void GetCMSMetaInfoCommand::HandleResponse(Ptr<cms::GetCMSMetaInfoResp> resp) {
  response = resp;
  if (!resp) return;
  for (const CMSMetaInfo& info : resp->serverCmsMetaInfos)
    Logger::DebugCh(
        kCmsChannel, Concat("CMS Meta Info Received: ", info.type, " server version=", info.version,
                            " url=", info.contentUrl, " patch=", info.patchUrl, " checksum=", info.checksum));
}

}  // namespace lumaro
