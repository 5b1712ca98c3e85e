#pragma once

namespace lumaro {

// A table of what the start-up has spent its time on, as comma-separated text for the log.
//   LoadTimings::Record("LoadingIntoSession");   ...   LoadTimings::Finish();   LoadTimings::Output(true, false, {});
class LoadTimings {
 public:
  static void Clear();
  static void Record(std::string_view name);  // ends the step before it
  static void Finish();                       // ends the last step
  // Writes the table to the log, sends it to the developers' log collector, or hands it over.
  static void Output(bool console, bool logstash, const Callback<std::string>& output);
  static const std::string& strings();
};

}  // namespace lumaro
