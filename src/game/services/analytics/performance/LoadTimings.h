#pragma once

namespace lumaro {

// Measures the steps of the app's start. The result is a table of comma-separated text for the log.
//   LoadTimings::Record("LoadingIntoSession");   ...   LoadTimings::Finish();   LoadTimings::Output(true, false, {});
class LoadTimings {
 public:
  static void Clear();
  static void Record(std::string_view name);  // starts a step and ends the previous one
  static void Finish();                       // ends the last step
  // Writes the table to the log, sends it to the developers' log collector, or passes it to `output`.
  static void Output(bool console, bool logstash, const Callback<std::string>& output);
  static const std::string& strings();
};

}  // namespace lumaro
