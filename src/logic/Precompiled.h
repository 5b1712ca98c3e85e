// Headers that most of the rules need, compiled once. A change here, or in a header named here, recompiles logic and
// game. So add a header only if about a third of the files include it anyway.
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
#include "logic/analytics/AuditHelpers.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorResult.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/random/VexorRandom.h"
#include "logic/transactions/Transaction.h"
#include "logic/transactions/UserTransactions.h"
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
#include "model/vantor.model.h"
