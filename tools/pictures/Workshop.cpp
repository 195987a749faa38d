/*
 * Draws the pictures of the book into the folders game and own, but only those whose input has
 * changed. Lines are first added and grouped into jobs, one for each output file, and each job
 * gets a mark hashed from everything it is drawn from. Then run() compares the marks with made.txt
 * from the last run, lets several threads draw the rest and writes the new list. Only when nothing
 * failed does it write the object lists and delete leftover files. The threads share the jobs, but
 * each job is taken by just one of them.
 */
#include "Workshop.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <fstream>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <system_error>
#include <thread>
#include <utility>

#include "Drawing.h"
#include "PropertyLists.h"

namespace fs = std::filesystem;

namespace art {

namespace {

// FNV-1a. An earlier result given as the seed continues the hash, so hash(b, hash(a)) equals
// hash(a + b). Marks are compared across runs, so the result must be the same in each run, which
// std::hash doesn't promise.
uint64_t hash(const std::string& text, uint64_t seed = 14695981039346656037ull)
{
    for (unsigned char c : text) seed = (seed ^ c) * 1099511628211ull;
    return seed;
}

// Reads the running executable through Linux's /proc, so that a rebuilt program with different
// code changes every mark.
std::string thisProgram()
{
    std::ifstream in("/proc/self/exe", std::ios::binary);
    std::ostringstream text;
    text << in.rdbuf();
    return text.str();
}

// An incomplete file would be taken for a whole one at the next run.
[[noreturn]] void failToWrite(const fs::path& file)
{
    // Must come first, because removing the file can change errno.
    const std::error_code reason(errno, std::generic_category());
    std::error_code ignored;
    fs::remove(file, ignored);
    throw std::system_error(reason, "can't write " + file.string());
}

void write(const fs::path& file, const std::string& text)
{
    std::ofstream out(file, std::ios::binary);
    out << text;
    // The destructor would flush too, but swallow the error.
    if (!out.flush()) failToWrite(file);
}

void save(const Canvas& canvas, const fs::path& file)
{
    if (!canvas.save(file.string())) failToWrite(file);
}

// Twice the signed area of the triangle a, b, c. It is positive if c lies left of the way from a
// to b with y pointing up: (0,0), (1,0), (0,1) gives 1.
double turn(Point a, Point b, Point c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// The convex hull of all visible pixels, counted from the lower left. Its highest point comes last.
std::string outlineOf(const Canvas& canvas)
{
    std::vector<Point> points, hull;
    // Every third row is enough for a rough outline, and of a row only the two outermost pixels
    // can be corners of the hull. A row without visible pixels has from > to.
    for (int y = 0; y < canvas.height(); y += 3) {
        const auto [from, to] = canvas.used(y);
        if (from > to) continue;
        points.push_back({double(from), double(canvas.height() - y)});
        points.push_back({double(to), double(canvas.height() - y)});
    }
    if (points.size() < 3) return {};
    std::sort(points.begin(), points.end(),
              [](Point a, Point b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });
    // Monotone chain: the first pass goes from left to right and builds the lower side, the second
    // goes back over the reversed points and builds the upper side. start keeps the second pass
    // from removing corners of the first.
    for (int side = 0; side < 2; ++side) {
        const size_t start = hull.size();
        for (Point p : points) {
            // The limit of 4 instead of 0 also drops corners that hardly stick out, those whose
            // triangle covers at most 2 square pixels.
            while (hull.size() >= start + 2 && turn(hull[hull.size() - 2], hull.back(), p) <= 4)
                hull.pop_back();
            hull.push_back(p);
        }
        // The last point of one side is the first of the other.
        hull.pop_back();
        std::reverse(points.begin(), points.end());
    }
    const auto top = std::max_element(hull.begin(), hull.end(), [](Point a, Point b) { return a.y < b.y; });
    std::rotate(hull.begin(), top + 1, hull.end());
    std::string text;
    for (Point p : hull) text += std::to_string(int(p.x)) + "," + std::to_string(int(p.y)) + " ";
    return text;
}

}  // namespace

// tools_ is the seed of all marks, so a change in the program or in the drawings text has
// everything drawn again.
Workshop::Workshop(fs::path to, const std::string& drawings, int mostDensity)
    : to_(std::move(to)), mostDensity_(mostDensity), tools_(hash(drawings, hash(thisProgram())))
{
    for (const char* folder : {"game", "own"}) fs::create_directories(to_ / folder);
}

void Workshop::add(const std::vector<Line>& lines)
{
    for (const Line& line : lines) {
        // Checked here because the drawing methods call the result of findRecipe without testing
        // it.
        if (!findRecipe(line.recipe))
            throw std::runtime_error(line.place + ": no such recipe: " + line.recipe);
        // Lines of one sheet share a job. A job always keeps at least one line, and the other
        // methods rely on lines[0].
        Job& job = jobs_[line.sheet.empty() ? line.name : line.sheet + ".png"];
        for (const Line& other : job.lines)
            if (line.sheet.empty() || other.name == line.name)
                throw std::runtime_error(line.place + ": drawn twice: " + line.name);
        // Each line continues the mark of those before it, so the order counts too, as it does for
        // the places in a sheet. The density goes in as limited: a line with density 2 keeps its
        // mark when the limit rises from 2 to 3.
        job.mark = std::to_string(
            hash(job.mark + line.key() + std::to_string(std::min(line.density, mostDensity_)), tools_));
        job.lines.push_back(line);
    }
}

void Workshop::run()
{
    const auto before = readList();
    std::vector<std::map<std::string, Job>::iterator> wanted;
    for (auto it = jobs_.begin(); it != jobs_.end(); ++it) {
        const auto old = before.find(it->first);
        const bool own = it->second.lines[0].app;
        // The files are checked as well, so a deleted picture comes back although its mark still
        // fits. The outline is taken from the list because make() won't run for this job.
        if (old != before.end() && old->second.mark == it->second.mark &&
            fs::exists(to_ / "game" / it->first) && (!own || fs::exists(to_ / "own" / it->first)))
            it->second.outline = old->second.outline;
        else
            wanted.push_back(it);
    }
    drawn_ = wanted.size();

    // What isn't drawn now keeps this mark, so the next run draws it.
    std::vector<std::string> marks;
    for (auto& job : wanted) marks.push_back(std::exchange(job->second.mark, "0"));

    // next++ hands each index to exactly one thread, so jobs need no lock; the lock guards only
    // the messages.
    std::atomic<size_t> next = 0;
    std::mutex lock;
    std::string failures, fullDisk;
    std::vector<std::thread> workers;
    // hardware_concurrency() may return 0.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (size_t at = next++; at < wanted.size(); at = next++) {
                auto& [file, job] = *wanted[at];
                try {
                    make(file, job);
                    job.mark = marks[at];
                } catch (const std::system_error& error) {  // no other picture can be written either
                    // This handler must stand before the one for std::exception, which would catch
                    // these errors too. Moving next to the end lets the other threads finish their
                    // current picture and then stop. A failed fs::copy_file also arrives here.
                    std::lock_guard guard(lock);
                    fullDisk = error.what();
                    next = wanted.size();
                } catch (const std::exception& error) {
                    std::lock_guard guard(lock);
                    failures += job.lines[0].place + ": " + file + ": " + error.what() + "\n";
                }
            }
        });
    // After this the jobs and messages can be read without the lock.
    for (auto& worker : workers) worker.join();

    // Written even after failures, so that finished pictures needn't be drawn again. A file name
    // must not contain '|'.
    std::string list;
    for (const auto& [file, job] : jobs_) list += job.mark + '|' + file + '|' + job.outline + '\n';
    write(to_ / "made.txt", list);
    if (!fullDisk.empty()) throw std::runtime_error(fullDisk);
    if (!failures.empty()) throw std::runtime_error(failures);
    writeObjectLists();
    removeOthers();
}

// Without a list the result is empty and everything is drawn. The jobs returned have no lines,
// only mark and outline.
std::map<std::string, Workshop::Job> Workshop::readList() const
{
    std::map<std::string, Job> jobs;
    std::ifstream in(to_ / "made.txt");
    for (std::string mark, file, outline;
         std::getline(in, mark, '|') && std::getline(in, file, '|') && std::getline(in, outline);)
        jobs[file] = {{}, mark, outline};
    return jobs;
}

// Draws a line with the option inset=LEFT,TOP,RIGHT,BOTTOM, which keeps margins around the picture empty.
static void drawInset(Canvas& canvas, Line line)
{
    int left = 0, top = 0, right = 0, bottom = 0;
    if (std::sscanf(line.text("inset").c_str(), "%d,%d,%d,%d", &left, &top, &right, &bottom) != 4)
        return findRecipe(line.recipe)(canvas, line);
    // The line is a copy, so the recipe sees the smaller size while the job keeps the full one.
    // With 100 by 80 and inset=10,5,10,15 the recipe draws 80 by 60, placed at 10,5.
    line.width -= left + right;
    line.height -= top + bottom;
    Canvas inner(line.width, line.height);
    findRecipe(line.recipe)(inner, line);
    canvas.place(inner, left, top);
}

void Workshop::make(const std::string& file, Job& job) const
{
    const Line& line = job.lines[0];
    // Static, so it holds the value of an earlier job until it is set here.
    Canvas::density = std::min(line.density, mostDensity_);
    if (!line.sheet.empty()) return makeSheet(file, job);
    Canvas canvas(line.width, line.height);
    drawInset(canvas, line);
    save(canvas, to_ / "game" / file);
    if (line.app)
        fs::copy_file(to_ / "game" / file, to_ / "own" / file, fs::copy_options::overwrite_existing);
    // Only town objects have columns, and only they need an outline.
    if (line.columns == 0) return;
    // The picture is already written, but its mark stays "0", so the next run draws it again.
    if (canvas.touchesEdge()) throw std::runtime_error("runs into the edge of its canvas");
    job.outline = outlineOf(canvas);
}

// Places the frames in rows, in the order of the book.
void Workshop::makeSheet(const std::string& file, const Job& job) const
{
    constexpr int kWidth = 1024, kGap = 2;
    std::vector<Point> places;
    int x = 0, y = 0, row = 0, width = 1;
    for (const Line& line : job.lines) {
        // Widths 500, 500 and 100 put the second frame at x = 502; the third would end at 1104 and
        // starts a new row. A frame wider than kWidth gets a row to itself and widens the sheet.
        if (x + line.width > kWidth) x = 0, y += row + kGap, row = 0;
        places.push_back({double(x), double(y)});
        x += line.width + kGap, row = std::max(row, line.height), width = std::max(width, x);
    }
    Canvas sheet(width, y + row);
    std::map<std::string, std::string> frames;
    for (size_t i = 0; i < job.lines.size(); ++i) {
        const Line& line = job.lines[i];
        Canvas frame(line.width, line.height);
        findRecipe(line.recipe)(frame, line);
        sheet.place(frame, places[i].x, places[i].y);
        char part[80];
        std::snprintf(part, sizeof part, "{{%d,%d},{%d,%d}}", int(places[i].x), int(places[i].y), line.width,
                      line.height);
        frames[line.name] = plistDictionary({{"frame", plistText(part)}});
    }
    std::map<std::string, std::string> root = {{"frames", plistDictionary(frames)}};
    std::map<std::string, std::map<std::string, std::string>> inner;
    for (const auto& [key, value] : job.lines[0].sheetValues) {
        // A key with a dot goes into a nested dictionary: "a.b" becomes b inside a. Only the first
        // dot splits.
        const size_t dot = key.find('.');
        if (dot == std::string::npos)
            root[key] = plistText(value);
        else
            inner[key.substr(0, dot)][key.substr(dot + 1)] = plistText(value);
    }
    for (const auto& [key, values] : inner) root[key] = plistDictionary(values);
    save(sheet, to_ / "game" / file);
    write(to_ / "game" / (job.lines[0].sheet + ".plist"), plistDocument(plistDictionary(root)));
}

// Parses parts="Smoke:column,row,height …" of a town object: the middle of each moving part, relative to the
// middle of the object.
std::string partsOf(const Line& line)
{
    std::string all;
    std::istringstream parts(line.text("parts"));
    for (std::string part; parts >> part;) {
        const size_t colon = part.find(':');
        double column, row, up;
        if (colon == std::string::npos ||
            std::sscanf(part.c_str() + colon, ":%lf,%lf,%lf", &column, &row, &up) != 3)
            throw std::runtime_error(line.place + ": a part is NAME:column,row,height: " + part);
        // A step along a column goes 22 right and 11 down, a step along a row 22 left and 11 down.
        // Adding rows * 22 moves the origin from the top corner of the ground to its left end.
        // With 2 columns, 2 rows and a width of 88 + 2 * kTileMargin, a part at 1,1 gets x = 0.
        const double x = (column - row) * 22 + line.rows * 22.0 + kTileMargin - line.width / 2.0;
        // The bracket is the distance from the upper edge of the picture; subtracting it from half
        // the height makes y point up.
        const double y = line.height / 2.0 - (line.height - (line.columns + line.rows) * 11.0 - kTileMargin +
                                              (column + row) * 11 - up);
        all += plistDictionary(
            {{part.substr(0, colon), plistDictionary({{"x", plistText(std::to_string(int(x)))},
                                                      {"y", plistText(std::to_string(int(y)))}})}});
    }
    return all;
}

// Writes the position of each object's middle, relative to the top corner of its lowest tile.
void Workshop::writeObjectLists() const
{
    std::map<std::string, std::string> offsets, outlines, parts;
    for (const auto& [file, job] : jobs_) {
        const Line& line = job.lines[0];
        if (line.columns == 0) continue;
        const std::string name = fs::path(file).stem().string();
        // With 3 columns and 1 row, x is 11 * (1 - 3) = -22: the lowest tile then lies right of
        // the middle.
        offsets[name] =
            plistDictionary({{"x", plistText(std::to_string(11 * (line.rows - line.columns)))},
                             {"y", plistText(std::to_string(line.height / 2 - kTileMargin - 22))}});
        std::string points;
        std::istringstream all(job.outline);
        // The outline has the same form whether just drawn or read from made.txt, so objects not
        // drawn in this run are listed too.
        for (std::string point; all >> point;) {
            const size_t comma = point.find(',');
            points += plistDictionary(
                {{"x", plistText(point.substr(0, comma))}, {"y", plistText(point.substr(comma + 1))}});
        }
        outlines[name] = "<array>" + points + "</array>";
        if (const std::string moving = partsOf(line); !moving.empty())
            parts[name] = plistDictionary({{"part", "<array>" + moving + "</array>"}});
    }
    write(to_ / "game" / "Object_OffsetLoc.plist", plistDocument(plistDictionary(offsets)));
    write(to_ / "game" / "Object_HitRange.plist", plistDocument(plistDictionary(outlines)));
    write(to_ / "game" / "ObjectAnimationPartOffsetInfo.plist", plistDocument(plistDictionary(parts)));
}

// Deletes whatever no job accounts for, including files put there by hand. made.txt lies one
// folder higher and stays.
void Workshop::removeOthers() const
{
    std::set<std::string> own,
        game = {"Object_OffsetLoc.plist", "Object_HitRange.plist", "ObjectAnimationPartOffsetInfo.plist"};
    for (const auto& [file, job] : jobs_) {
        game.insert(file);
        if (!job.lines[0].sheet.empty()) game.insert(job.lines[0].sheet + ".plist");
        if (job.lines[0].app) own.insert(file);
    }
    for (const auto& [folder, names] : {std::pair{"game", &game}, {"own", &own}})
        for (const auto& entry : fs::directory_iterator(to_ / folder))
            if (!names->contains(entry.path().filename().string())) fs::remove(entry.path());
}

}  // namespace art
