#include "game/services/social/SocialPlayers.h"

#include <charconv>

#include "core/collections/ListQueries.h"
#include "core/random/QVRandom.h"
#include "core/text/Utf16.h"
#include "data/DrovikRoot.h"
#include "data/ProtoInput.h"
#include "game/config/Config.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/bots/NameGen.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/cosmetics.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

void SocialPlayers::OnInjected() {
  userProfileInfoChanged->Add({this, [this](logic::BasicProfileInfoChangedEvent) { OnUserInfoChanged(); }});
  user = &GetOrCreatePlayer(basicProfile->Clide());
  OnUserInfoChanged();
}

void SocialPlayers::OnUserInfoChanged() {
  auto record = New<model::PlayerTO>(playerVisuals->Data().Root());
  record->clide = user->Clide;
  record->name = basicProfile->Name();
  record->nameUid = basicProfile->NameUid();
  record->visuals = DeepCopy(playerVisuals->Data());
  record->qvCustomImageKey = basicProfile->QvCustomImageKey();
  record->totalStars = userGrades->TotalStarsEarned();
  record->grades = userGrades->HighestGrades();
  user->PopulateFromTO(record);
}

SocialPlayer* SocialPlayers::GetPlayer(const std::string& clide) const {
  auto found = playersByClide.find(clide);
  return found == playersByClide.end() ? nullptr : found->second.get();
}

SocialPlayer& SocialPlayers::GetOrCreatePlayer(const std::string& clide) {
  Ref<SocialPlayer>& player = playersByClide[clide];
  if (!player) player = New<SocialPlayer>(clide);
  return *player;
}

SocialPlayer& SocialPlayers::UpdateOrCreatePlayer(const Ptr<model::PlayerTO>& record) {
  SocialPlayer& player = GetOrCreatePlayer(record->clide);
  player.PopulateFromTO(record);
  return player;
}

std::vector<Ref<SocialPlayer>> SocialPlayers::GetAllAnyConnectionPlayers() const {
  std::vector<Ref<SocialPlayer>> connected;
  for (const auto& [clide, player] : playersByClide)
    if (player->ConnectionType != SocialPlayerConnection::NoConnection) connected.push_back(player);
  return connected;
}

std::vector<std::string> SocialPlayers::GetAllSocialFriendClides() const {
  std::vector<std::string> clides;
  for (const Ref<SocialPlayer>& player : GetAllAnyConnectionPlayers())
    if (player->AreSocialFriends) clides.push_back(player->Clide);
  return clides;
}

int SocialPlayers::GetNumOfFriends() const {
  auto isFriend = [](const Ref<SocialPlayer>& player) {
    return player->ConnectionType == SocialPlayerConnection::Linked;
  };
  return NumberOf(GetAllAnyConnectionPlayers(), isFriend);
}

// Lists show invented players in the order of the numbers in their ids. So each face comes once before any repeats.
static std::uint32_t FaceOf(const std::string& clide, std::vector<std::uint32_t> icons) {
  if (icons.empty()) return 0;
  const std::size_t name = clide.find_last_not_of("0123456789") + 1;
  std::size_t number = 0;
  std::from_chars(clide.data() + name, clide.data() + clide.size(), number);
  QVRandom order(StringHash32(Concat(clide.substr(0, name), number / icons.size())));
  Shuffle(icons, order);
  return icons[number % icons.size()];
}

Ptr<model::PlayerTO> SocialPlayers::CreateMockPlayer(const std::string& clide) const {
  const int seed = StringHash32(clide);
  QVRandom random(seed);
  DrovikRoot& root = callingCardsConfig->Root();
  auto record = New<model::PlayerTO>(root);
  record->clide = clide;
  const int number = random.Range(-60, 100);  // many players have no number in their names
  record->name = NameGen(&Config::LangConfig()).GetName(seed, number);
  if (clide.starts_with(kFoundByName))
    record->name = clide.substr(kFoundByName.size(), clide.size() - kFoundByName.size() - 1);
  record->nameUid = random.Range(100, 10'000);
  record->totalStars = random.Range(3, 45);
  record->visuals = New<model::PlayerVisualsTO>(root);
  if (const auto& icons = liveOpsProfileIconConfig->ProfileIconSettings)
    record->visuals->profileIcon_id = FaceOf(clide, icons->startingProfileIcons_id);

  std::vector<std::uint32_t> cards;
  for (const CallingCardTemplate& card : callingCardsConfig->CallingCards) cards.push_back(card.id);
  record->visuals->callingCard = New<model::CallingCardTO>(root);
  record->visuals->callingCard->template_id = random.PickOne(cards);
  return record;
}

}  // namespace lumaro
