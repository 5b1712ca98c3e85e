// Headers that most of the rules need, compiled once. A change here, or in a header named here, recompiles logic and
// game. So add a header only if about a third of the files include it anyway.
#pragma once
#include "core/Precompiled.h"

#include <any>
#include <array>
#include <map>
#include <variant>

#include "core/time/Clock.h"
#include "logic/RuleRecords.h"
#include "model/beatmapsconfig.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/config/common.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/config/tracks.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"
