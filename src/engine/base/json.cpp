#include "base/json.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>

using Json = nlohmann::json;

namespace {

const Value nothing;

/// Whatever the record holds under the name. Of two with one name the later counts.
template <class Record> auto* find(Record& record, std::string_view name) {
    const auto found = std::find_if(record.rbegin(), record.rend(), [&](auto& field) { return field.first == name; });
    return found == record.rend() ? nullptr : &found->second;
}

/// The index from 0 that the key names, or one beyond every list if it is no number.
std::size_t placeOf(const Key& key) {
    std::size_t place = 0;
    std::from_chars(key.text.data(), key.text.data() + key.text.size(), place);
    return std::to_string(place) == key.text ? place - 1 : std::string::npos;
}

/// Tells what is wrong where the parser gave up, after `place` bytes of the text.
std::string describeFault(std::string_view text, std::size_t place, bool isInString) {
    const std::size_t end = text.find_last_not_of(" \t\r\n") + 1;
    if (end == 0) return "it is empty";
    const auto newLines = std::ranges::count(text.substr(0, std::min(place - 1, end)), '\n');
    const std::string line = "line " + std::to_string(newLines + 1);
    if (place > text.size()) return "it ends too early, in " + line;
    if (isInString) {
        if (text[place - 1] == '\n' || text[place - 1] == '\r') return "a text has no closing quote in " + line;
        return "a text holds a tab, a stray \\ or a letter that isn't UTF-8 in " + line;
    }
    return line + " isn't valid JSON: a comma, colon, quote or bracket is missing or too many, there or just above";
}

/// Builds a value from what the parser reports.
class Builder : public nlohmann::json_sax<Json> {
public:
    Builder(Value& root, std::size_t maxDepth) : root(root), maxDepth(maxDepth) {}

    std::size_t badPlace = 0; ///< how many bytes the parser had read when it gave up
    bool isInString = false;  ///< whether that was between two quotes

    bool null() override { return put(Value()); }
    bool boolean(bool flag) override { return put(Value(flag)); }
    bool number_integer(number_integer_t number) override { return put(Value(double(number))); }
    bool number_unsigned(number_unsigned_t number) override { return put(Value(double(number))); }
    bool number_float(number_float_t number, const string_t&) override { return put(Value(number)); }
    bool string(string_t& text) override { return put(Value(std::move(text))); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return open(Value(Value::Record())); }
    bool start_array(std::size_t) override { return open(Value(Value::List())); }
    bool end_object() override { return close(); }
    bool end_array() override { return close(); }
    bool key(string_t& text) override {
        name = std::move(text);
        return true;
    }
    bool parse_error(std::size_t place, const std::string&, const Json::exception& fault) override {
        badPlace = place;
        isInString = std::string_view(fault.what()).find("invalid string") != std::string_view::npos;
        return false;
    }

private:
    bool put(Value value) {
        place(std::move(value));
        return true;
    }
    bool open(Value value) {
        path.push_back(&place(std::move(value)));
        return path.size() <= maxDepth;
    }
    bool close() {
        path.pop_back();
        return true;
    }
    Value& place(Value value) {
        if (path.empty()) return root = std::move(value);
        if (auto* list = path.back()->get<Value::List>()) return list->emplace_back(std::move(value));
        return path.back()->get<Value::Record>()->emplace_back(std::move(name), std::move(value)).second;
    }

    Value& root;
    const std::size_t maxDepth;
    std::vector<Value*> path; ///< the lists and records that are still open
    std::string name;
};

void write(const std::string& text, std::string& out) {
    out += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
}

void write(double number, std::string& out) {
    if (!std::isfinite(number)) {
        out += "null";
        return;
    }
    char digits[32];
    const double unsignedZero = number + 0.0;
    out.append(digits, std::to_chars(digits, std::end(digits), unsignedZero, std::chars_format::general, 14).ptr);
}

void write(const Value& value, std::string& out) {
    if (const auto* flag = value.get<bool>()) out += *flag ? "true" : "false";
    else if (const auto* number = value.get<double>()) write(*number, out);
    else if (const auto* text = value.get<std::string>()) write(*text, out);
    else if (const auto* list = value.get<Value::List>()) {
        out += '[';
        for (const Value& item : *list) {
            if (&item != &list->front()) out += ',';
            write(item, out);
        }
        out += ']';
    } else if (const auto* record = value.get<Value::Record>()) {
        out += '{';
        for (const auto& field : *record) {
            if (&field != &record->front()) out += ',';
            write(field.first, out);
            out += ':';
            write(field.second, out);
        }
        out += '}';
    } else out += "null";
}

} // namespace

const Value& Value::operator[](const Key& key) const {
    if (const auto* list = get<List>()) {
        const std::size_t place = placeOf(key);
        return place < list->size() ? (*list)[place] : nothing;
    }
    const Value* found = find(record(), key.text);
    return found ? *found : nothing;
}

const Value::List& Value::list() const {
    static const List none;
    const auto* list = get<List>();
    return list ? *list : none;
}

const Value::Record& Value::record() const {
    static const Record none;
    const auto* record = get<Record>();
    return record ? *record : none;
}

Value& Value::make(const Key& key) {
    if (auto* list = get<List>()) {
        const std::size_t place = placeOf(key);
        if (place < list->size()) return (*list)[place];
        if (place == list->size()) return list->emplace_back();
        Record numbered; // a list with a gap is a record
        for (Value& item : *list) numbered.emplace_back(std::to_string(numbered.size() + 1), std::move(item));
        held = std::move(numbered);
    }
    if (!get<Record>()) held = Record();
    auto& record = *get<Record>();
    if (Value* found = find(record, key.text)) return *found;
    return record.emplace_back(key.text, Value()).second;
}

void Value::remove(const Key& key) {
    if (auto* record = get<Record>()) std::erase_if(*record, [&](auto& field) { return field.first == key.text; });
}

std::optional<Value> decode(std::string_view text, JsonLimits limits) {
    std::string fault;
    return decode(text, fault, limits);
}

std::optional<Value> decode(std::string_view text, std::string& fault, JsonLimits limits) {
    Value value;
    Builder builder(value, limits.depth);
    if (text.size() <= limits.length && Json::sax_parse(text, &builder)) return value;
    fault = builder.badPlace ? describeFault(text, builder.badPlace, builder.isInString)
                             : "it is too long, or nested too deeply";
    return {};
}

std::string encode(const Value& value) {
    std::string text;
    write(value, text);
    return text;
}
