#include "game/frontend/leaderboards/brags/SongIntroRivalsElement.h"

#include "game/frontend/leaderboards/brags/FriendBragElement_Slimline.h"
#include "game/frontend/leaderboards/song/SongStartLeaderboard.h"
#include "logic/song/GameSetup.h"
#include "model/vantor.model.h"

namespace lumaro {

void SongIntroRivalsElement::OnInjected() {
  introScreen->OnScreenEnter.Add({this, [this](UIScreen*) { Setup(); }});
}

void SongIntroRivalsElement::Setup() {
  const Ptr<vantor::model::FriendBragTO>& brag = gameSetup->FriendBrag;
  friendBragElement->Owner()->SetActive(bool(brag));
  if (brag) {
    friendBragElement->Setup(*brag);
    songStartLeaderboard->Owner()->SetActive(false);
  } else {
    songStartLeaderboard->Setup();
  }
}

}  // namespace lumaro
