#pragma once
#include "game/robot/GameForTests.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

// Starts the complete game without a server. The tests answer the requests themselves: late, twice, or not at all. The
// local server cannot do that.
class SocialGameTest : public GameTest {
 protected:
  template <class TEvent> void Answer(std::function<void(const TEvent&)> answer) {
    auto& signal = Ask<Signal<TEvent>>();
    signal.RemoveAll();
    signal.Add({&signal, [answer](const TEvent& event) { answer(event); }});
  }
  SocialPlayer& Player(const std::string& name) {
    Ptr<model::PlayerTO> record = Ask<SocialPlayers>().CreateMockPlayer(name);
    record->name = name;
    return Ask<SocialPlayers>().UpdateOrCreatePlayer(record);
  }
};

}  // namespace lumaro
