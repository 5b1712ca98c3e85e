#pragma once
#include <set>
#include <string>

namespace lumaro::payments {

// Keeps a flag true while a task runs. Use it as a local variable of the task. The flag must belong to the task's
// object.
class TrueWhileRunning {
 public:
  explicit TrueWhileRunning(bool& toRaise) : flag(toRaise) { flag = true; }
  TrueWhileRunning(const TrueWhileRunning&) = delete;
  ~TrueWhileRunning() { flag = false; }

 private:
  bool& flag;
};

// Keeps an id in a set while a task runs, in the same way.
class ListedWhileRunning {
 public:
  ListedWhileRunning(std::set<std::string>& set, std::string added) : ids(set), id(std::move(added)) { ids.insert(id); }
  ListedWhileRunning(const ListedWhileRunning&) = delete;
  ~ListedWhileRunning() { ids.erase(id); }

 private:
  std::set<std::string>& ids;
  const std::string id;
};

// Adds one to a counter while a task runs, in the same way.
class CountedWhileRunning {
 public:
  explicit CountedWhileRunning(int& running) : count(running) { ++count; }
  CountedWhileRunning(const CountedWhileRunning&) = delete;
  ~CountedWhileRunning() { --count; }

 private:
  int& count;
};

}  // namespace lumaro::payments
