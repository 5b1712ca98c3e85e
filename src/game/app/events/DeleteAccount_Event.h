#pragma once

namespace lumaro {

struct DeleteAccount_Event {};  // the player has confirmed that their account shall be deleted

}  // namespace lumaro
