// Headers that most of the rules need, compiled once. A change here, or in a header named here, recompiles logic and
// game. So a header of the rules or of the model is named here only if most files include it anyway.
#pragma once
#include "core/Precompiled.h"

#include <any>
#include <array>
#include <map>
#include <ranges>
#include <variant>

#include "core/logging/Log.h"
#include "core/time/Clock.h"
#include "logic/RuleRecords.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorResult.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/requirements.h"
#include "model/vantor.model.h"
