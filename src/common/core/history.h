// What something was at each keyframe. Only changes are kept.
#pragma once

#include <vector>

template <class Record> class History {
public:
    void record(int keyframe, const Record& record) {
        if (isNews(record)) entries.push_back({keyframe, record});
    }

    void forgetFrom(int keyframe) {
        while (!entries.empty() && entries.back().keyframe >= keyframe) entries.pop_back();
        if (entries.empty()) entries.shrink_to_fit();
    }

    /// Who came later than the keyframe was by then what he is in his first entry.
    const Record& at(int keyframe) const {
        auto entry = entries.end() - 1;
        while (entry->keyframe > keyframe && entry != entries.begin()) --entry;
        return entry->record;
    }

    /// Also when nothing was recorded yet.
    bool isNews(const Record& record) const { return entries.empty() || !(entries.back().record == record); }

private:
    struct Entry {
        int keyframe;
        Record record;
    };
    std::vector<Entry> entries;
};
