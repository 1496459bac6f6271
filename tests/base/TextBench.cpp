/*
 * Measures loading the language spreadsheets and masking one chat message.
 */
#include <benchmark/benchmark.h>

#include "base/text/TextCheck.h"
#include "base/text/TextTable.h"

namespace {

void readAllTexts(benchmark::State& state) {
    // Both tables are built anew in every round, so reading the files is part of the time; the
    // lookup merely keeps the result in use.
    for (auto _ : state) {
        const TextTable screens(spreadsheetsIn("config/language/chinese"));
        const TextTable data(spreadsheetsIn("config/language/chinese/data"));
        benchmark::DoNotOptimize(data.find("color.red"));
    }
}
BENCHMARK(readAllTexts)->Unit(benchmark::kMillisecond);

void maskAMessage(benchmark::State& state) {
    const std::string message = "常山赵子龙在此，谁敢来战？今晚八点军团战，大家准时上线！";
    for (auto _ : state) benchmark::DoNotOptimize(qyUtil::repValidText(message));
}
BENCHMARK(maskAMessage)->Unit(benchmark::kMicrosecond);

}  // namespace
