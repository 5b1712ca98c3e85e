#include "game/services/support/SupportFeature.h"

#include "game/services/support/ContactCustomerSupport.h"
#include "game/services/support/PlayerSupport.h"
#include "game/services/support/PlayerSupportAccountInfo.h"
#include "game/services/support/PlayerSupportRoosters.h"
#include "game/services/support/ZendeskHelper.h"

namespace lumaro {

void SupportFeature::BindSession(DiContainer& session) {
  session.Bind<ContactCustomerSupport>();
  session.Bind<ZendeskHelper>();
}

void SupportFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<Signal<PlayerSupportMessageUpdateEvent>>();
  frontend.Bind<PlayerSupportRoosters>();
  frontend.Bind<PlayerSupportAccountInfo>();
  frontend.Bind<PlayerSupport>();
}

}  // namespace lumaro
