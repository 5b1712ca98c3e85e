#pragma once

namespace lumaro {

struct DeleteAccount_Event {};  // the player has confirmed that their account will be deleted

}  // namespace lumaro
