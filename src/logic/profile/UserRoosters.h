#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "logic/profile/RoosterQuery.h"
#include "model/vantor.model/onboarding.h"

namespace lumaro::logic {

enum class DatedRoosterType { FriendRequests = 0, SocialFeed = 1, GkidLoginPrompt = 2, ThirdPartyLoginPrompt = 3 };

// The "new" badges on buttons. The code calls them roosters. The profile stores a key for each new item until the
// player has looked at it. It also stores the dates on which the player last saw the news, a shop alert and similar
// messages.
class UserRoosters final : public Object {
 public:
  // A key is a prefix and an id, such as "s_12" for song 12.
  static constexpr const char* NewsHasBeenSeen_Prefix = "ns_";
  static constexpr const char* LiveopsNewsHasBeenSeen_Prefix = "lns_";
  static constexpr const char* NewsDate_Prefix = "nd_";
  static constexpr const char* LiveopsNewsDate_Prefix = "lnd_";
  static constexpr const char* NewSongs_Prefix = "s_";
  static constexpr const char* NewGrade_Prefix = "g_";
  static constexpr const char* NewShopItems_Prefix = "h_";
  static constexpr const char* NewShopItemsClaimable_Prefix = "o_";
  static constexpr const char* LiveOpsEvent_Started_Prefix = "es_";
  static constexpr const char* LiveOpsEvent_CompleteNotSeen_Prefix = "ecns_";
  static constexpr const char* NewSeasonPassLevel_Prefix = "nspl_";
  static constexpr const char* PremiumPassNotSeen = "ppns";
  static constexpr const char* Support_Prefix = "px_";
  static constexpr const char* Support_SubMenu_Prefix = "pxs_";
  static constexpr const char* RankBrag_Prefix = "rb_";
  static constexpr const char* CallingCards_Prefix = "b_";
  static constexpr const char* Emojis_Prefix = "e_";
  static constexpr const char* TrackSkins_Prefix = "ts_";
  static constexpr const char* ProfileIcon_Prefix = "pi_";
  static constexpr const char* Shop_FullScreenAlert_Prefix = "sf_";
  static constexpr const char* Shop_BubbleAlert_Prefix = "sb_";
  static constexpr const char* Shop_Rooster_Prefix = "sr_";
  static constexpr const char* NewRankHomepage = "new_rank_homepage";
  static constexpr const char* NewRankLeaderboard = "new_rank_leaderboard";
  // The limit of keys. Beyond it, the oldest are removed, but not those of seen stories and offers.
  static constexpr std::size_t MaxRecords = 100;

  void OnInjected() override { data = EnsureRecord(profileTO->roosters, profileTO->Root()); }

  const std::vector<std::string>& QueryStrings() const { return data->queryStrings; }  // the oldest first
  int SearchCount(const RoosterQuery& query) const { return int(Search(query).size()); }
  std::vector<RoosterQuery> Search(const RoosterQuery& query) const;  // the newest first, like all following results
  bool Contains(const RoosterQuery& query) const;
  bool Contains(std::string_view startString, std::string_view endString) const;

  const List<model::DatedRoosterStringKeyItem>& StringDates() const { return data->stringdates; }
  std::vector<model::DatedRoosterStringKeyItem*> SearchSeenDate(const RoosterQuery& query) const;
  std::optional<DateTime> GetSeenDate(std::string_view key) const;
  std::optional<DateTime> GetSeenDate(std::string_view startString, std::string_view endString) const;
  DateTime GetSeenDate(DatedRoosterType type) const;  // the year 1 if it was never seen

  void Cmd_Add(const RoosterQuery& query);
  void Cmd_MarkSeen(const RoosterQuery& query);
  void Cmd_MarkSeenDated(const std::string& key, DateTime seenTime);
  void Cmd_MarkSeenDated(int key, DateTime seenTime);
  void Cmd_RemoveSeenDated(const RoosterQuery& query);

  // Removes keys with this prefix whose id is not in validEndStrings.
  void Cmd_SanitiseRoosters(std::string_view startString, const std::vector<std::string>& validEndStrings);
  void Cmd_SanitiseDates(std::string_view startString, const std::vector<std::string>& validEndStrings);
  void Cmd_SanitiseRoosters(const RoosterQuery& wildcardQuery, const std::vector<RoosterQuery>& validQueries);

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::PlayerRoostersTO> data;
};

}  // namespace lumaro::logic
