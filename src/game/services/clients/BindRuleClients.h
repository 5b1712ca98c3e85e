#pragma once

namespace lumaro {

void BindRuleClients(DiContainer& session);  // what screens ask instead of the profile: badges, passes, features, deluxe charts

}  // namespace lumaro
