#!/usr/bin/env bash
# Makes the film before the title from the shots that opening.txt lists. What lies drawn in build/opening already is kept: delete it there to draw it anew.
set -euo pipefail
cd "$(dirname "$(readlink -f "$0")")/../.."
film=$PWD/content/MovieSamples/CGVideo001.mp4 sounds=$PWD/tools/Play/bin/Release/net10.0/content/Audio

# Pictures in a second and in a beat of the music; beats for which the wordmark stays.
rate=30 beat=15 end=6

play() { dotnet tools/Play/bin/Release/net10.0/Courtlark.Play.dll "$@"; }
make() { ffmpeg -v error -nostdin -y "$@"; }

dotnet build tools/Play -c Release -v quiet
mkdir -p build/opening
rm -rf build/opening/cut
mkdir build/opening/cut
count=0
add() {
    for picture in "$@"; do
        printf -v to 'build/opening/cut/%04d.png' $((count++))
        ln "$picture" "$to"
    done
}

while read -r name beats options; do
    [[ $name && $name != \#* ]] || continue
    shot=build/opening/$name length=$((beats * beat))
    if [ ! -d "$shot" ]; then
        rm -rf "$shot.new"
        play film "$shot.new" --bare --count $length $options < /dev/null
        mv "$shot.new" "$shot"
    fi
    add "$shot"/*.png
    # The sound of slow pictures is as slow.
    heard=$(ffprobe -v error -show_entries stream=duration_ts -of csv=p=0 "$shot/sound.wav")
    make -i "$shot/sound.wav" -af "asetrate=$((heard * rate / length)),aresample=48000,apad,atrim=end_sample=$((length * 48000 / rate)),afade=d=0.01" "$shot/cut.wav"
    echo "file '../$name/cut.wav'" >> build/opening/cut/sounds.txt
done < tools/Play/opening.txt
cut=$((count * 1000 / rate))

# The wordmark falls into its place, where the next screen has it.
[ -f build/opening/Opening.png ] || play gallery Gallery/Screens/Opening --pictures build/opening --size 2560x1440
make -i build/opening/Opening.png -vf "zoompan=z=1+.3*exp(-on/4):x=(iw-iw/zoom)/2:y=(ih-ih/zoom)*.43:d=$((end * beat + 1)):s=1280x720:fps=$rate,fade=in:0:5:color=white,trim=start_frame=1" build/opening/cut/end-%03d.png
add build/opening/cut/end-*.png

# Of the overtime's song: the two bars that lead to its run, the run, its last bar, and the stroke with which it began.
make -f concat -safe 0 -i build/opening/cut/sounds.txt -i "$sounds/UIBgm/BgmOverTime.wav" -i "$sounds/Misc/dunk/1.wav" -i "$sounds/Misc/crowd_cheer_big/1.wav" -filter_complex "
    [1]asplit=3[a][b][c]; [a]atrim=12:24,asetpts=N/SR/TB[lead]; [b]atrim=30:32,asetpts=N/SR/TB[last]; [c]atrim=16:19,asetpts=N/SR/TB,afade=out:st=0.4:d=2.5[stroke];
    [lead][last][stroke]concat=n=3:v=0:a=1[music];
    [2]aresample=48000,volume=6dB,adelay=$cut:all=1[dunk]; [3]aresample=48000,volume=8dB,adelay=$cut:all=1,afade=out:st=$((cut / 1000 + 1)):d=2[cheer];
    [0][music][dunk][cheer]amix=4:normalize=0,alimiter=limit=0.8:level=0,apad,atrim=end_sample=$((count * 48000 / rate))" build/opening/cut/sound.wav

# As loud as the music of the title, which follows: -24 LUFS.
loudness=$(ffmpeg -nostdin -i build/opening/cut/sound.wav -af ebur128 -f null - 2>&1 | sed -n 's/^ *I: *\(.*\) LUFS$/\1/p')
for pass in 1 2; do
    make -framerate $rate -i build/opening/cut/%04d.png -i build/opening/cut/sound.wav -c:v libx264 -preset slow -tune animation -b:v 1600k -pix_fmt yuv420p \
        -pass $pass -passlogfile build/opening/cut/pass -af "volume=-24dB/${loudness}dB" -c:a aac -b:a 128k -movflags +faststart "$film"
done
ls -l "$film"
