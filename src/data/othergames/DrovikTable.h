#pragma once
#include "core/collections/OrderedMap.h"
#include "core/collections/SortStable.h"
#include "data/ProtoInput.h"

namespace kestrun {

// A table of a stored database. Each row is decoded when it is first requested.
//   DrovikTable<config::SongTemplate> songs(ReadFile(path).value(), songconfig::SongConfig::info, "Songs", root);
//   songs.Get(12)->BPM
template <class Row>
class DrovikTable {
 public:
  using Id = decltype(Row::id);

  explicit DrovikTable(DrovikRoot& root = DefaultRoot()) : root(&root) {}
  DrovikTable(std::vector<std::uint8_t> database, const TypeInfo& type, std::string_view table,
              DrovikRoot& root = DefaultRoot())
      : root(&root), bytes(std::move(database)) {
    for (EncodedRow& row : FindRows(bytes, type, table)) {
      if constexpr (std::is_same_v<Id, std::string>) pending[row.textId] = row.bytes;
      else if constexpr (std::is_same_v<Id, DrovikGuid>) pending[row.guid] = row.bytes;
      else pending[row.id] = row.bytes;
    }
  }

  DrovikTable(DrovikTable&&) = default;

  // Returns null if there is no such row. A row that does not decode throws an error at each call.
  Ptr<Row> Get(const Id& id) {
    if (auto* known = rows.Find(id)) return *known;
    auto* encoded = pending.Find(id);
    if (!encoded) return {};
    auto row = FromBytes<Row>(*encoded, *root);
    Forget(id);
    return rows[id] = row;
  }
  std::vector<Ptr<Row>> GetItemsListFromIds(const std::vector<Id>& ids) {  // null for a missing id
    std::vector<Ptr<Row>> found;
    for (const Id& id : ids) found.push_back(Get(id));
    return found;
  }
  std::vector<Ptr<Row>> Items() {
    while (!pending.empty()) Get(Id(pending.begin()->first));
    std::vector<Ptr<Row>> all;
    for (auto& [id, row] : rows) all.push_back(row);
    return all;
  }
  std::vector<Ptr<Row>> ToArray() {  // sorted by id
    auto all = Items();
    SortStable(all, [](auto& a, auto& b) { return a->id <=> b->id; });
    return all;
  }
  void SetItems(const std::vector<Ptr<Row>>& all) {
    pending.clear();
    ReleaseBytes();
    rows.clear();
    for (auto& row : all)
      if (row) rows[row->id] = row;
  }

  void Add(Ptr<Row> row) {  // replaces a row with the same id
    Remove(*row);
    rows[row->id] = row;
  }
  void Remove(const Row& row) {  // removes the row with this id
    rows.erase(row.id);
    Forget(row.id);
  }

  std::vector<Id> Keys() const {  // decodes no rows
    std::vector<Id> ids;
    for (auto& [id, row] : rows) ids.push_back(id);
    for (auto& [id, encoded] : pending) ids.push_back(id);
    return ids;
  }
  void SetRoot(DrovikRoot& newRoot) {  // for all rows, including those that are decoded later
    root = &newRoot;
    for (auto& [id, row] : rows) row->SetRoot(newRoot);
  }
  std::size_t Count() const { return rows.size() + pending.size(); }
  std::size_t LoadableItemsLeft() const { return pending.size(); }

 private:
  void Forget(const Id& id) {
    pending.erase(id);
    if (pending.empty()) ReleaseBytes();
  }
  void ReleaseBytes() { std::vector<std::uint8_t>().swap(bytes); }  // clear() would keep the memory

  DrovikRoot* root;
  std::vector<std::uint8_t> bytes;  // the encoded rows; empty once all are decoded
  OrderedMap<Id, Ptr<Row>> rows;
  OrderedMap<Id, std::span<const std::uint8_t>> pending;
};

}  // namespace kestrun
