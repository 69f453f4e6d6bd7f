#pragma once
/// Reads XML resources. Whatever is wrong with one is thrown, with the place.

#include "engine/FieldList.h"

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class ReadXML {
public:
    /// A table: one row for each element below the root, in order. An attribute fills the row's listed field of exactly
    /// that name; others are comments.
    template <class Row>
    static std::vector<Row> ReadElements(const std::string& path) {
        std::vector<Row> rows;
        Read(path, columns<Row>(), [&]() -> void* { return &rows.emplace_back(); });
        return rows;
    }

    /// A language table: texts by the names of their elements.
    static std::unordered_map<std::string, std::string> LoadLanguage(const std::string& name);

private:
    struct Column {
        const char* name;
        bool (*set)(void* row, std::string_view text); ///< false when the text is no such value
    };

    template <class Row>
    struct ColumnLister {
        std::vector<Column> columns;
        template <auto Field>
        void add(const char* name) {
            columns.push_back(
                {name, [](void* row, std::string_view text) { return parse(text, static_cast<Row*>(row)->*Field); }});
        }
    };
    template <class Row>
    static const std::vector<Column>& columns() {
        static const std::vector<Column> all = [] {
            ColumnLister<Row> lister;
            detail::listFieldsOf<Row, void>(lister);
            return lister.columns;
        }();
        return all;
    }

    static bool parse(std::string_view text, int& value);
    static bool parse(std::string_view text, float& value);
    static bool parse(std::string_view text, std::string& value);

    static void Read(const std::string& path, const std::vector<Column>& columns, const std::function<void*()>& addRow);
};
