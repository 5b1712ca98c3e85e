#pragma once
#include <set>
#include <string>

namespace lumaro::payments {

// Keeps a flag of a task's own object true until the task ends, however it ends.
class Meanwhile {
 public:
  explicit Meanwhile(bool& toRaise) : flag(toRaise) { flag = true; }
  Meanwhile(const Meanwhile&) = delete;
  ~Meanwhile() { flag = false; }

 private:
  bool& flag;
};

// Keeps an id in a set of the task's own object until the task ends.
class MeanwhileIn {
 public:
  MeanwhileIn(std::set<std::string>& set, std::string added) : ids(set), id(std::move(added)) { ids.insert(id); }
  MeanwhileIn(const MeanwhileIn&) = delete;
  ~MeanwhileIn() { ids.erase(id); }

 private:
  std::set<std::string>& ids;
  const std::string id;
};

// Counts the task among the running ones of its object until it ends.
class MeanwhileCounted {
 public:
  explicit MeanwhileCounted(int& running) : count(running) { ++count; }
  MeanwhileCounted(const MeanwhileCounted&) = delete;
  ~MeanwhileCounted() { --count; }

 private:
  int& count;
};

}  // namespace lumaro::payments
