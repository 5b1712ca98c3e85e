#pragma once
#include <random>

#include "ContentSources.h"

// Changes content as its authors could do until next week: they withdraw, rename and add rows, exchange the ids of two
// rows, and change values, prices, rewards and lists. In each week an event or a season ends earlier or later than was
// planned, one has a reward more or less, and a milestone of the star road needs other stars. Every saved game must go
// on with the result without a loss. The number decides what is drawn. Only rows that players' profiles name are
// changed, and a change that the pack builder would refuse is not made.
class NextWeek {
 public:
  NextWeek(const Schema& schema, const std::vector<ContentSources::Part>& parts, unsigned number);

  // Returns the whole new content.
  ContentSources Content() const;
  std::vector<std::string> changes;  // "GameConfig.ShopItems: gems_80: Amount is 100 instead of 80"

 private:
  struct Row {
    std::string table;  // GameConfig.ShopItems
    const Record* record = nullptr;
    Json* rows = nullptr;  // of one file
    std::size_t index = 0;
    Json& Get() const { return rows->at(index); }
  };
  struct Value {
    Json* json = nullptr;
    const Field* field = nullptr;
  };

  bool IsAccepted() const;  // whether the pack builder accepts the content
  std::string Change();     // returns what it has changed; empty: nothing
  std::string MoveEnd();    // likewise, of an event or a season
  std::string ChangeRewards();
  std::string MoveMilestone();
  Row AnyEventOrSeason();
  std::vector<Row> RowsOf(const std::string& table);
  std::string Withdraw(const Row& row);
  std::string Rename(const Row& row);
  std::string Exchange(const Row& row);
  std::string Add(const Row& row);
  std::string ChangeValue(const Row& row);
  std::string ChangeList(Json& list, const Field& field);

  // Calls visit(value, field) for each value of the content, from the outside to the inside.
  template <class Visit> void VisitAll(const Visit& visit);
  Json AnyOther(const std::string& table, const Json& id);  // null if there is no other row
  std::size_t Any(std::size_t count) { return random() % count; }
  int AnyHours() { return static_cast<int>(Any(12 * 24)) - 3 * 24; }  // from three days earlier to nine days later

  const Schema& schema;
  std::vector<ContentSources::Part> unchanged;  // the databases that name no such rows
  std::vector<ContentSources::Part> content;    // the others
  ContentSources namesOfUnchanged;
  std::vector<std::string> tables;  // those that profiles name
  std::mt19937 random;
};
