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

    /// For a keyframe before the first entry, it gives the first entry.
    const Record& at(int keyframe) const {
        auto entry = entries.end() - 1;
        while (entry->keyframe > keyframe && entry != entries.begin()) --entry;
        return entry->record;
    }

    /// Whether the record differs from the last entry, or there is none yet.
    bool isNews(const Record& record) const { return entries.empty() || !(entries.back().record == record); }

private:
    struct Entry {
        int keyframe;
        Record record;
    };
    std::vector<Entry> entries;
};
