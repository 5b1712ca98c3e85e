#pragma once
#include "game/app/performance/recording/SamplingRecorders.h"
#include "game/app/performance/recording/TimerRecorder.h"
#include "game/app/performance/reports/ReportLine.h"

namespace lumaro {

// Creates the fields that all reports have: the device, the event's name and kind, and the data of the game and the
// event.
class WriterTools {
 public:
  WriterTools();  // reads values of the device, so only create it on the main thread
  ReportFields CreateFields(const std::string& eventType, const std::string& eventName,
                            const RecorderEventData& gameData, const RecorderEventData& customEventData) const;

 private:
  ReportFields baseFields;
};

// Converts each event to one line. Derived classes send the line to the collector (TcpWriterUtils.h) or write it to a
// file (FileWriter.h). Each measurement has a class below, which adds its own values.
class JsonWriter : public IWriter {
 public:
  void WriteAsync(const RecorderEvents& recorderEvents, const std::function<void()>& onComplete,
                  const RecorderEventData& gameData) final;

 protected:
  explicit JsonWriter(const char* type) : eventType(type) {}
  virtual void AddValues(const RecorderEvent& event, ReportFields& fields) const = 0;
  // Returns when the line was sent, or when sending has failed with a warning. Calls onComplete in both cases.
  virtual void ExportJsonAsync(const std::string& message, const std::function<void()>& onComplete,
                               const std::string& eventName) = 0;

 private:
  const char* const eventType;
  const WriterTools writerTools;
};

class CounterJsonWriter : public JsonWriter {
 protected:
  CounterJsonWriter() : JsonWriter("Count") {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;
};

class TimersJsonWriter : public JsonWriter {
 protected:
  TimersJsonWriter() : JsonWriter("Timer") {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;
};

class CpuJsonWriter : public JsonWriter {
 protected:
  CpuJsonWriter() : JsonWriter("CpuFrequency") {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;
};

class BatteryLevelJsonWriter : public JsonWriter {
 protected:
  BatteryLevelJsonWriter() : JsonWriter("BatteryLevel") {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;
};

class FrameRateJsonWriter : public JsonWriter {
 protected:
  explicit FrameRateJsonWriter(bool outputsAllFrames = false) : JsonWriter("FPS"), outputAllFrames(outputsAllFrames) {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;

 private:
  const bool outputAllFrames;  // also writes the average frame rate of every 30 frames
};

class MemoryJsonWriter : public JsonWriter {
 protected:
  MemoryJsonWriter() : JsonWriter("Memory") {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;
};

class CameraJsonWriter : public JsonWriter {
 protected:
  CameraJsonWriter() : JsonWriter("Camera") {}
  void AddValues(const RecorderEvent& event, ReportFields& fields) const override;
};

}  // namespace lumaro
