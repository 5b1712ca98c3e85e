#pragma once
#include <set>
#include <string>

namespace lumaro::payments {

// Keeps a flag of a task's own object true until the task ends, however it ends.
class TrueWhileRunning {
 public:
  explicit TrueWhileRunning(bool& toRaise) : flag(toRaise) { flag = true; }
  TrueWhileRunning(const TrueWhileRunning&) = delete;
  ~TrueWhileRunning() { flag = false; }

 private:
  bool& flag;
};

// Keeps an id in a set of the task's own object until the task ends.
class ListedWhileRunning {
 public:
  ListedWhileRunning(std::set<std::string>& set, std::string added) : ids(set), id(std::move(added)) { ids.insert(id); }
  ListedWhileRunning(const ListedWhileRunning&) = delete;
  ~ListedWhileRunning() { ids.erase(id); }

 private:
  std::set<std::string>& ids;
  const std::string id;
};

// Counts the task among the running ones of its object until it ends.
class CountedWhileRunning {
 public:
  explicit CountedWhileRunning(int& running) : count(running) { ++count; }
  CountedWhileRunning(const CountedWhileRunning&) = delete;
  ~CountedWhileRunning() { --count; }

 private:
  int& count;
};

}  // namespace lumaro::payments
