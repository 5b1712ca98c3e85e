#include "game/services/support/SupportFeature.h"

#include "game/services/support/ContactCustomerSupport.h"

namespace lumaro {

void SupportFeature::BindSession(DiContainer& session) { session.Bind<ContactCustomerSupport>(); }

}  // namespace lumaro
