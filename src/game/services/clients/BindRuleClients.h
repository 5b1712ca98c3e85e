#pragma once

namespace lumaro {

// what screens ask instead of the profile: badges, passes, features, deluxe charts
void BindRuleClients(DiContainer& session);

}  // namespace lumaro
