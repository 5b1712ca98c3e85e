#pragma once
#include "game/app/events/AutoDetach.h"

namespace lumaro {

// The same as AutoSignalDetach for the listeners of chains.
class AutoChainDetach final : public AutoDetach<AutoChainDetach, BaseChain> {};

}  // namespace lumaro
