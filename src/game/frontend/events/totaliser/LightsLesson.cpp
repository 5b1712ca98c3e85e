#include "game/frontend/events/totaliser/LightsLesson.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "logic/song/GameSetup.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

static constexpr const char* kTotaliserSong = "totaliser-song";  // names the tutorial in the content

Task<> ExplainLightsBefore(Ref<logic::GameSetup> song, Ref<Signal<FtueTriggerEvent>> tutorials) {
  if (!As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(song->AssociatedLiveOpsEvent.get())) co_return;
  const FtueTriggerEvent before(
      FtueTriggerEventType::OnTriggerableEntered, kTotaliserSong, /*requiresOutputResult=*/true);
  tutorials->Dispatch(before);
  co_await before.ResultOutput->ActionCoroutine();
}

}  // namespace lumaro
