#include "logic/profile/UserRoosters.h"

#include "logic/utilities/Queries.h"

namespace lumaro::logic {

static constexpr std::size_t kMostStringDates = 101, kMostDates = 201;

static bool IsMadeOf(std::string_view key, std::string_view start, std::string_view end) {
  return key.size() == start.size() + end.size() && key.starts_with(start) && key.ends_with(end);
}
static bool IsStale(std::string_view key, std::string_view start, const std::vector<std::string>& validEnds) {
  return key.starts_with(start) && !AnyOf(validEnds, [&](auto& end) { return IsMadeOf(key, start, end); });
}

// ---- Badges

// These keys tell that the player has seen a story or an offer. Without its key, it would be new again. There are only
// as many as stories and offers.
static bool MarksAsSeen(std::string_view key) {
  return key.starts_with(UserRoosters::LiveopsNewsHasBeenSeen_Prefix) ||
         key.starts_with(UserRoosters::Shop_Rooster_Prefix);
}

std::vector<RoosterQuery> UserRoosters::Search(const RoosterQuery& query) const {
  std::vector<RoosterQuery> found;
  if (query.IsEmpty()) return found;
  for (std::size_t i = data->queryStrings.size(); i-- > 0;)
    if (query.Matches(data->queryStrings[i])) found.push_back({data->queryStrings[i]});
  return found;
}

bool UserRoosters::Contains(const RoosterQuery& query) const {
  return !query.IsEmpty() && AnyOf(data->queryStrings, [&](auto& key) { return query.Matches(key); });
}
bool UserRoosters::Contains(std::string_view startString, std::string_view endString) const {
  return AnyOf(data->queryStrings, [&](auto& key) { return IsMadeOf(key, startString, endString); });
}

void UserRoosters::Cmd_Add(const RoosterQuery& query) {
  if (query.IsEmpty()) return;
  if (query.OpenEnded) throw InvalidOperationError(Concat("Can't add wildcard query.", query.Query));
  if (Contains(query)) return;
  auto& keys = data->queryStrings;
  keys.push_back(query.Query);
  for (std::size_t i = 0; keys.size() > MaxRecords && i + 1 < keys.size();) {
    if (MarksAsSeen(keys[i])) ++i;
    else keys.erase(keys.begin() + std::ptrdiff_t(i));
  }
}

void UserRoosters::Cmd_MarkSeen(const RoosterQuery& query) {
  if (!query.IsEmpty()) std::erase_if(data->queryStrings, [&](auto& key) { return query.Matches(key); });
}

void UserRoosters::Cmd_SanitiseRoosters(std::string_view startString, const std::vector<std::string>& validEndStrings) {
  std::erase_if(data->queryStrings, [&](auto& key) { return IsStale(key, startString, validEndStrings); });
}

void UserRoosters::Cmd_SanitiseRoosters(
    const RoosterQuery& wildcardQuery, const std::vector<RoosterQuery>& validQueries) {
  for (const RoosterQuery& found : Search(wildcardQuery))
    if (!AnyOf(validQueries, [&](auto& valid) { return valid.Query == found.Query; })) Cmd_MarkSeen(found);
}

// ---- Dates on which something was seen

std::vector<model::DatedRoosterStringKeyItem*> UserRoosters::SearchSeenDate(const RoosterQuery& query) const {
  std::vector<model::DatedRoosterStringKeyItem*> found;
  if (query.IsEmpty()) return found;
  for (std::size_t i = data->stringdates.size(); i-- > 0;)
    if (query.Matches(data->stringdates[i].key)) found.push_back(&data->stringdates[i]);
  return found;
}

std::optional<DateTime> UserRoosters::GetSeenDate(std::string_view key) const {
  for (auto& item : data->stringdates)
    if (item.key == key) return item.date();
  return {};
}

std::optional<DateTime> UserRoosters::GetSeenDate(std::string_view startString, std::string_view endString) const {
  if (startString.empty()) return {};
  for (std::size_t i = data->stringdates.size(); i-- > 0;)
    if (IsMadeOf(data->stringdates[i].key, startString, endString)) return data->stringdates[i].date();
  return {};
}

DateTime UserRoosters::GetSeenDate(DatedRoosterType type) const {
  for (auto& item : data->dates)
    if (item.key == int(type)) return item.date();
  return {};
}

template <class Item, class Key>
static void SetDate(List<Item>& items, const Key& key, DateTime time, std::size_t most, DrovikRoot& root) {
  for (Item& item : items)
    if (item.key == key) return item.set_date(time);
  if (items.size() >= most) throw InvalidOperationError("Too many rooster date keys stored. something is wrong...");
  auto added = New<Item>(root);
  added->key = key;
  added->set_date(time);
  items.Add(std::move(added));
}

void UserRoosters::Cmd_MarkSeenDated(const std::string& key, DateTime seenTime) {
  SetDate(data->stringdates, key, seenTime, kMostStringDates, data->Root());
}
void UserRoosters::Cmd_MarkSeenDated(int key, DateTime seenTime) {
  SetDate(data->dates, key, seenTime, kMostDates, data->Root());
}

static void RemoveIf(List<model::DatedRoosterStringKeyItem>& items, auto isUnwanted) {
  for (std::size_t i = items.size(); i-- > 0;)
    if (isUnwanted(items[i].key)) items.RemoveAt(i);
}

void UserRoosters::Cmd_RemoveSeenDated(const RoosterQuery& query) {
  if (!query.IsEmpty()) RemoveIf(data->stringdates, [&](auto& key) { return query.Matches(key); });
}

void UserRoosters::Cmd_SanitiseDates(std::string_view startString, const std::vector<std::string>& validEndStrings) {
  RemoveIf(data->stringdates, [&](auto& key) { return IsStale(key, startString, validEndStrings); });
}

}  // namespace lumaro::logic
