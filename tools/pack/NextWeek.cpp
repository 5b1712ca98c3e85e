#include "NextWeek.h"

#include <algorithm>

#include "core/text/Concat.h"

namespace {

constexpr int kChanges = 12;
constexpr std::int64_t kHour = 3'600'000;  // milliseconds

// Pictures have the sizes of their files.
constexpr std::string_view kPictures = "imagestreaming.model";
constexpr std::string_view kUnchanged[] = {"AssetsConfig", "AudioConfig", "BeatmapsConfig", "LangConfig"};
// A gift can only hold certain rewards.
constexpr std::string_view kGifts = "LiveOpsDeeplinkRewardConfig.LiveOpsDeeplinkRewards";
// Rows that keep their ids, as content/README.md says.
constexpr std::string_view kLasting[] = {
    "GameConfig.Currencies",
    "GameConfig.FtueCounters",
    "GameConfig.FtueFlags",
    "GameConfig.IAPSkus",
    "GameConfig.IAPTemplates",
    "GameConfig.StarMilestones",
    "LiveOpsEventConfig.LiveOpsEvents",
    "LiveOpsSeasonConfig.Seasons",
    kGifts};
constexpr std::string_view kTimed[] = {"LiveOpsEventConfig.LiveOpsEvents", "LiveOpsSeasonConfig.Seasons"};
// A song never gets the id of another one, because its scores would belong to that one.
constexpr std::string_view kSongs = "SongConfig.Beatmaps";
// Players have stars, songs or coins in these rows, so they stay, though with another id.
constexpr std::string_view kOnlyRenamed[] = {
    "GameConfig.CampaignGachaBoxSlots", "GameConfig.Grades", "GameConfig.SongGenres"};
// Whatever names one of these rows needs just that one.
constexpr std::string_view kOwnPlace[] = {
    "GameConfig.GachaBoxTemplates", "GameConfig.IAPSkus", "GameConfig.IAPTemplates", "GameConfig.Venues"};
// What the items of the shop give.
constexpr std::string_view kSold[] = {"GameConfig.IAPTemplates", "GameConfig.Purchasables"};
constexpr std::string_view kProfiles = "com.kestrun.vantor.model";

template <class Visit> void VisitRecord(Json& object, const Record& declared, const Visit& visit);

template <class Visit> void VisitValue(Json& value, const Field& field, const Visit& visit) {
  visit(value, field);
  if (!field.item || field.isReference) return;
  if (value.is_object()) VisitRecord(value, *field.item, visit);
  if (!value.is_array()) return;
  for (Json& element : value)
    if (element.is_object()) VisitRecord(element, *field.item, visit);
}

template <class Visit> void VisitRecord(Json& object, const Record& declared, const Visit& visit) {
  const Record& record = KindOf(object, declared);
  for (auto& [name, value] : object.items()) {
    if (const Field* field = FieldCalled(record, name)) VisitValue(value, *field, visit);
    if (name != "_repeat" || !value.contains("cycle")) continue;
    for (auto& [turning, values] : value["cycle"].items())
      if (const Field* field = FieldCalled(record, turning))
        for (Json& each : values) VisitValue(each, *field, visit);
  }
}

// Whether one of the record's own fields is a reference to this row.
bool Names(const Json& object, const Record& declared, const std::string& table, const Json& id) {
  if (!object.is_object()) return false;
  for (const auto& [name, value] : object.items()) {
    const Field* field = FieldCalled(KindOf(object, declared), name);
    if (field && field->isReference && field->target == table && value == id) return true;
  }
  return false;
}

std::string Shown(const Json& value) {
  std::string text = value.dump();
  return text.size() < 60 ? text : text.substr(0, 57) + "...";
}

}  // namespace

NextWeek::NextWeek(const Schema& fullSchema, const std::vector<ContentSources::Part>& parts, unsigned number)
    : schema(fullSchema), namesOfUnchanged(fullSchema), random(number) {
  for (const ContentSources::Part& part : parts)
    (std::ranges::count(kUnchanged, part.database) ? unchanged : content).push_back(part);
  for (const ContentSources::Part& part : unchanged) namesOfUnchanged.Add(part.database, part.tables, part.from);
  namesOfUnchanged.ForgetContent();
  for (const std::string_view table : kSold) tables.emplace_back(table);
  for (const auto& record : schema.records)
    for (const Field& field : record->fields)
      if (record->space == kProfiles && field.isReference && !std::ranges::count(tables, field.target))
        tables.push_back(field.target);
  std::erase_if(tables, [&](const std::string& table) { return RowsOf(table).empty(); });
  while (changes.size() < kChanges) {
    auto before = content;
    const std::string change =
        changes.empty()       ? MoveEnd()
        : changes.size() == 1 ? ChangeRewards()
        : changes.size() == 2
            ? MoveMilestone()
            : Change();
    if (change.empty() || !IsAccepted()) content = std::move(before);
    else changes.push_back(change);
  }
}

ContentSources NextWeek::Content() const {
  ContentSources sources(schema);
  for (const auto& parts : {std::cref(unchanged), std::cref(content)})
    for (const ContentSources::Part& part : parts.get()) sources.Add(part.database, part.tables, part.from);
  return sources;
}

bool NextWeek::IsAccepted() const {
  ContentSources sources = namesOfUnchanged;
  for (ContentSources::Part part : content) {
    // Repeated rows have the same mistakes.
    for (auto& [table, rows] : part.tables.items())
      for (Json& row : rows)
        if (row.is_object() && row.contains("_repeat")) row["_repeat"]["times"] = 2;
    sources.Add(part.database, part.tables, part.from);
  }
  sources.Finish();
  return sources.mistakes.empty();
}

NextWeek::Row NextWeek::AnyEventOrSeason() {
  std::vector<Row> rows;
  for (const std::string_view table : kTimed) {
    const std::vector<Row> more = RowsOf(std::string(table));
    rows.insert(rows.end(), more.begin(), more.end());
  }
  return rows[Any(rows.size())];
}

// Changes one of the first rewards, which many players have reached. A new one is a copy of another one, and needs more
// points than that and fewer than the next one.
std::string NextWeek::ChangeRewards() {
  const Row row = AnyEventOrSeason();
  const bool isSeason = row.Get().contains("levels");
  if (!isSeason && !row.Get().contains("rewards")) return "";
  Json& rewards = row.Get()[isSeason ? "levels" : "rewards"];
  const char* points = isSeason ? "pointsRequired" : "countRequired";
  const std::size_t at = Any(std::min<std::size_t>(rewards.size() - 1, 4));
  const std::string name = core::Concat(row.table, ": ", Shown(row.Get().at("id")));
  if (Any(2) == 0) {
    rewards.erase(at);
    return core::Concat(name, " has no longer reward ", at);
  }
  Json added = rewards[at];
  added[points] = (added.at(points).get<int>() + rewards[at + 1].at(points).get<int>()) / 2;
  rewards.insert(rewards.begin() + static_cast<std::ptrdiff_t>(at) + 1, std::move(added));
  return core::Concat(name, " has another reward after reward ", at);
}

std::string NextWeek::MoveEnd() {
  const Row row = AnyEventOrSeason();
  const int hours = AnyHours();
  if (hours == 0) return "";
  Json& end = row.Get().at("endTime");
  end = end.get<std::int64_t>() + hours * kHour;
  const char* direction = hours < 0 ? " hours earlier" : " hours later";
  return core::Concat(row.table, ": ", Shown(row.Get().at("id")), " ends ", std::abs(hours), direction);
}

// Moves one of the first milestones of the star road, which many players have reached.
std::string NextWeek::MoveMilestone() {
  const std::vector<Row> milestones = RowsOf("GameConfig.StarMilestones");
  const Row row = milestones[Any(std::min<std::size_t>(milestones.size(), 10))];
  Json& stars = row.Get().at("starsRequired");
  const int before = stars.get<int>();
  const int now = before - 3 + static_cast<int>(Any(10));
  if (before == 0 || now <= 0 || now == before) return "";  // the road begins at 0
  stars = now;
  return core::Concat(row.table, ": ", Shown(row.Get().at("id")), " needs ", now, " stars instead of ", before);
}

std::string NextWeek::Change() {
  const std::string table = tables[Any(tables.size())];
  const std::vector<Row> rows = RowsOf(table);
  if (rows.empty()) return "";
  const Row row = rows[Any(rows.size())];
  const std::string name = Shown(row.Get().at("id"));
  std::string change;
  const std::size_t kind = Any(10);
  const bool isExchanged = kind == 3;
  if (kind < 4 && std::ranges::count(kLasting, table)) return "";
  if ((kind < 2 || isExchanged) && std::ranges::count(kOnlyRenamed, table)) return "";
  if (isExchanged && (table == kSongs || std::ranges::count(kOwnPlace, table))) return "";
  if (kind > 4 && table == kGifts) return "";
  switch (kind) {
    case 0:
    case 1: change = Withdraw(row); break;
    case 2: change = Rename(row); break;
    case 3: change = Exchange(row); break;
    case 4: change = Add(row); break;
    default: change = ChangeValue(row);
  }
  return change.empty() ? "" : core::Concat(table, ": ", name, " ", change);
}

std::vector<NextWeek::Row> NextWeek::RowsOf(const std::string& table) {
  std::vector<Row> found;
  for (ContentSources::Part& part : content) {
    for (auto& [name, rows] : part.tables.items()) {
      if (part.database + "." + name != table) continue;
      const Field* field = FieldCalled(*DatabaseCalled(schema, part.database), name);
      for (std::size_t i = 0; i < rows.size(); ++i) found.push_back({table, field->item, &rows, i});
    }
  }
  return found;
}

template <class Visit> void NextWeek::VisitAll(const Visit& visit) {
  for (ContentSources::Part& part : content) VisitRecord(part.tables, *DatabaseCalled(schema, part.database), visit);
}

Json NextWeek::AnyOther(const std::string& table, const Json& id) {
  std::vector<Row> rows = RowsOf(table);
  std::erase_if(rows, [&](const Row& row) { return row.Get().at("id") == id; });
  return rows.empty() ? Json() : rows[Any(rows.size())].Get().at("id");
}

// The row leaves all lists with it. Another row takes its place where one is needed.
std::string NextWeek::Withdraw(const Row& row) {
  const Json id = row.Get().at("id");
  bool isMissed = false;
  row.rows->erase(row.index);
  VisitAll([&](Json& value, const Field& field) {
    if (field.isTable) return;
    const bool isNamed = field.isReference && field.target == row.table;
    if (value.is_array()) {
      for (std::size_t i = value.size(); i-- > 0;)
        if (isNamed ? value[i] == id : field.item && Names(value[i], *field.item, row.table, id)) value.erase(i);
    } else if (isNamed && value == id) {
      value = AnyOther(row.table, id);
      isMissed |= std::ranges::count(kOwnPlace, row.table) != 0;
    }
  });
  return isMissed ? "" : "is withdrawn";
}

std::string NextWeek::Rename(const Row& row) {
  const Json id = row.Get().at("id");
  if (!id.is_string()) return "";
  const Json renamed = id.get<std::string>() + "_renamed";
  row.Get()["id"] = renamed;
  VisitAll([&](Json& value, const Field& field) {
    if (!field.isReference || field.target != row.table) return;
    if (value == id) value = renamed;
    if (value.is_array()) std::ranges::replace(value, id, renamed);
  });
  return "is renamed";
}

std::string NextWeek::Exchange(const Row& row) {
  const Json id = row.Get().at("id"), other = AnyOther(row.table, id);
  if (other.is_null()) return "";
  for (const Row& each : RowsOf(row.table)) {
    if (each.Get()["id"] == id) each.Get()["id"] = other;
    else if (each.Get()["id"] == other) each.Get()["id"] = id;
  }
  return core::Concat("exchanges its id with ", Shown(other));
}

std::string NextWeek::Add(const Row& row) {
  const Json id = row.Get().at("id");
  if (!id.is_string()) return "";
  Json copy = row.Get();
  copy["id"] = id.get<std::string>() + "_added";
  const Json added = copy["id"];
  row.rows->insert(row.rows->begin() + static_cast<std::ptrdiff_t>(Any(row.rows->size() + 1)), std::move(copy));
  VisitAll([&](Json& value, const Field& field) {
    if (!field.isReference || field.target != row.table || !value.is_array()) return;
    const auto place = std::ranges::find(value, id);
    if (place != value.end() && Any(2) == 0) value.insert(place, added);
  });
  return "has a copy";
}

std::string NextWeek::ChangeValue(const Row& row) {
  std::vector<Value> values;
  VisitRecord(row.Get(), *row.record, [&](Json& value, const Field& field) {
    const bool isPicture = field.place.file == kPictures;
    const bool isColour = field.type == "i32" && value > 1'000'000;
    const bool isNumber = value.is_number() && !field.enumeration && !field.isReference && value > 0 && !isColour;
    const bool isOtherRow =
        field.isReference && !value.is_array() && std::ranges::count(tables, field.target) &&
        !std::ranges::count(kOwnPlace, field.target);
    const bool isList = value.is_array() && !value.empty();
    if (!isPicture && field.name != "id" && (isNumber || isOtherRow || isList || value.is_boolean()))
      values.push_back({&value, &field});
  });
  if (values.empty()) return "";
  const auto [value, field] = values[Any(values.size())];
  const Json old = *value;
  if (value->is_array()) return ChangeList(*value, *field);
  if (value->is_boolean()) *value = !value->get<bool>();
  else if (field->isReference) *value = AnyOther(field->target, old);
  else if (field->type == "date") *value = value->get<std::int64_t>() + AnyHours() * kHour;
  else if (value->is_number_integer()) *value = (value->get<std::int64_t>() * (1 + static_cast<int>(Any(7))) + 3) / 4;
  else *value = value->get<double>() * static_cast<double>(1 + Any(7)) / 4;
  if (*value == old) return "";
  return core::Concat("has ", field->name, " ", Shown(*value), " instead of ", Shown(old));
}

std::string NextWeek::ChangeList(Json& list, const Field& field) {
  const std::size_t at = Any(list.size());
  if (Any(2) == 0) {
    list.erase(at);
    return core::Concat("has no longer element ", at, " of ", field.name);
  }
  std::rotate(list.begin(), list.begin() + static_cast<std::ptrdiff_t>(at), list.end());
  return core::Concat("has another order of ", field.name);
}
